// Installs what is missing, builds the application and serves it; `--dev` serves it with hot reload instead.
import { installPackages, tool } from './tools.mjs';

// npm ends its shell, which ends nobody: this process notices that it is on its own, also after a build.
const parent = process.ppid;
const endIfAlone = () => {
  if (process.env.npm_lifecycle_event && process.ppid !== parent) process.exit();
};

installPackages();
const dev = process.argv.includes('--dev');
if (!dev && !tool('vite', ['build', '--logLevel', 'warn'])) process.exit(1);
endIfAlone();
// In this very process: whoever ends it ends the server.
const { register } = await import('tsx/esm/api');
register();
await import('../server/main.ts');
setInterval(endIfAlone, 500).unref();
