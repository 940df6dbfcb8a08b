// The joining kit's part of the controller's record. The kit itself loads with its screens.
import { withScreen } from '../app/template-loader';

type Configuration = typeof import('../kit/configuration');
type PlaceSelects = typeof import('../kit/place-selects');

const lookup =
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
  getStates: lookup('getStates'),
  getCities: lookup('getCities'),
  getStatesMrec: lookup('getStatesMrec'),
  getCitiesMrec: lookup('getCitiesMrec'),
};
