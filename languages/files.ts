// The language files, by the names under which the application asks for them: each text as the screens write it, and
// what it becomes.
import { arabic } from './arabic/arabic';

const english = Object.fromEntries(Object.keys(arabic).map((text) => [text, text]));

export const languageFiles = { english, arabic };
