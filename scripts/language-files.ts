// Adds the language files to the build, so that a company's list of languages can link to them.
import type { Plugin } from 'vite';
import { languageFiles } from '../languages/files';

export function emitLanguageFiles(): Plugin {
  return {
    name: 'language-files',
    apply: 'build',
    generateBundle() {
      for (const [name, texts] of Object.entries(languageFiles)) {
        this.emitFile({ type: 'asset', fileName: `languages/${name}.json`, source: JSON.stringify(texts) });
      }
    },
  };
}
