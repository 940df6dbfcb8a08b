// The language master and what a device has chosen from it.
import type { languageOperations } from '../../src/contracts/language';
import type { Handlers } from '../call';
import { chosenLanguages } from '../device-services';
import { languageRows } from '../languages';

export const languageHandlers = {
  GetPreference({ deviceID }, { store, origin, now }) {
    const chosen = chosenLanguages(store).get(deviceID);
    return {
      code: 1,
      data: {
        languageMasters: languageRows(origin, now),
        myPreference: chosen ? [{ appLanguageId: chosen }] : [],
      },
    };
  },
} satisfies Handlers<typeof languageOperations>;
