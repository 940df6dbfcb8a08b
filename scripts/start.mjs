// Installs what is missing, builds the application and serves it; `--dev` serves it with hot reload instead.
import { installPackages, tool } from './tools.mjs';

installPackages();
const dev = process.argv.includes('--dev');
if (!dev && !tool('vite', ['build', '--logLevel', 'warn'])) process.exit(1);
// In this very process: whoever ends it ends the server.
const { register } = await import('tsx/esm/api');
register();
await import('../server/main.ts');

// npm ends its shell, which ends nobody: the server notices that it is on its own.
const parent = process.ppid;
if (process.env.npm_lifecycle_event) {
  setInterval(() => {
    if (process.ppid !== parent) process.exit();
  }, 500).unref();
}
