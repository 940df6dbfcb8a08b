// The available languages and the one that was selected on a device.
import type { languageOperations } from '../../src/contracts/language';
import type { Handlers } from '../call';
import { chosenLanguages } from '../device-services';
import { languageRows } from '../languages';

export const languageHandlers = {
  GetPreference({ deviceID }, { store, origin }) {
    const chosen = chosenLanguages(store).get(deviceID);
    return {
      code: 1,
      data: {
        languageMasters: languageRows(origin),
        myPreference: chosen ? [{ appLanguageId: chosen }] : [],
      },
    };
  },
} satisfies Handlers<typeof languageOperations>;
