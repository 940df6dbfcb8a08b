// Installs missing packages, builds the application and serves it. `--dev` serves it with hot reload instead.
import { spawn } from 'node:child_process';
import { installPackages, root, tool, toolPath } from './tools.mjs';

// npm does not forward the end of its shell, so this process checks whether its parent still exists.
const parent = process.ppid;
const exitIfOrphaned = () => {
  if (process.env.npm_lifecycle_event && process.ppid !== parent) process.exit();
};

installPackages();
if (process.argv.includes('--dev')) {
  // Restarts the server after changes to its files or the translations.
  const watch = [toolPath('tsx'), 'watch', '--clear-screen=false', 'server/main.ts', '--dev'];
  const server = spawn(process.execPath, watch, { cwd: root, stdio: 'inherit' });
  server.on('exit', (code) => process.exit(code ?? 1));
  process.on('exit', () => server.kill());
} else {
  if (!tool('vite', ['build', '--logLevel', 'warn'])) process.exit(1);
  exitIfOrphaned();
  // Runs in this process, so that ending it also ends the server.
  const { register } = await import('tsx/esm/api');
  register();
  await import('../server/main.ts');
}
setInterval(exitIfOrphaned, 500).unref();
