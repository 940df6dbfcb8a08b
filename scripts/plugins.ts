import { deploymentCheck } from './deployment-check';
import { firstScreen } from './first-screen';
import { emitLanguageFiles } from './language-files';
import { pagePolicy } from './page-policy';

export const plugins = [deploymentCheck(), pagePolicy(), firstScreen(), emitLanguageFiles()];
