// The joining kit's part of the controller's record. The kit itself loads with its screens.
import { withScreen } from '../app/template-loader';

type Configuration = typeof import('../kit/configuration');
type Places = typeof import('../kit/places');

const lookup =
  <Name extends keyof Places>(name: Name) =>
  async (...values: Parameters<Places[Name]>): Promise<void> => {
    const places = await import('../kit/places');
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
