// Installs missing packages, builds the application and serves it. `--dev` serves it with hot reload instead.
import { installPackages, tool } from './tools.mjs';

// npm does not forward the end of its shell, so this process checks whether its parent still exists.
const parent = process.ppid;
const exitIfOrphaned = () => {
  if (process.env.npm_lifecycle_event && process.ppid !== parent) process.exit();
};

installPackages();
const dev = process.argv.includes('--dev');
if (!dev && !tool('vite', ['build', '--logLevel', 'warn'])) process.exit(1);
exitIfOrphaned();
// Runs in this process, so that ending it also ends the server.
const { register } = await import('tsx/esm/api');
register();
await import('../server/main.ts');
setInterval(exitIfOrphaned, 500).unref();
