// The joining kit's functions in the controller. The kit itself is loaded with its screens.
import { withScreen } from '../app/template-loader';

/**
 * These are types only and vanish from the running code, so they do not load the kit.
 */
type Configuration = typeof import('../kit/configuration');
type PlaceSelects = typeof import('../kit/place-selects');

/**
 * Gives a function that loads the module when it is called, then runs the member of that name.
 * Callers' arguments are still checked against that member; the cast is needed because the
 * members' parameters differ.
 */
const loadAndCall =
  <Name extends keyof PlaceSelects>(name: Name) =>
  async (...values: Parameters<PlaceSelects[Name]>): Promise<void> => {
    const places = await import('../kit/place-selects');
    await (places[name] as (...values: unknown[]) => unknown)(...values);
  };

export const kitMembers = {
  loadMyProfileConfig: (callBack?: Parameters<Configuration['loadMyProfileConfig']>[0]) =>
    withScreen('myprofile', async () => {
      const { loadMyProfileConfig } = await import('../kit/configuration');
      await loadMyProfileConfig(callBack);
    }),
  getStates: loadAndCall('getStates'),
  getCities: loadAndCall('getCities'),
  getStatesMrec: loadAndCall('getStatesMrec'),
  getCitiesMrec: loadAndCall('getCitiesMrec'),
};
