// Installs what is missing, builds the application and serves it; `--dev` serves it with hot reload instead.
import { installPackages, root, run, tool } from './tools.mjs';

installPackages();
const dev = process.argv.includes('--dev');
if (!dev && !tool('vite', ['build', '--logLevel', 'warn'])) process.exit(1);
const served = run(process.execPath, ['--import', 'tsx', 'server/main.ts', ...(dev ? ['--dev'] : [])], {
  cwd: root,
});
process.exit(served ? 0 : 1);
