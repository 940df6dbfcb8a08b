// Builds the application for a company's servers, also in a fresh clone. Arguments are passed to Vite.
import { installPackages, tool } from './tools.mjs';

installPackages();
const isBuilt = tool('typescript', ['--noEmit']) && tool('vite', ['build', ...process.argv.slice(2)]);
process.exit(isBuilt ? 0 : 1);
