// Starts the stand-in servers and prints the demonstration logins. With `--dev`, Vite serves the application from
// source.
import { networkInterfaces } from 'node:os';
import { resolve } from 'node:path';
import { createServer } from './app';
import { companies } from './data/companies';
import { requisitions } from './data/requisitions';
import { createStore } from './data/store';
import { demonstrationCode } from './one-time-codes';

/**
 * Reads the settings from the environment and the arguments, creates the server, adds Vite if
 * requested, and then listens. The list of logins comes last because its links need the address
 * that listening returns. Vite's handler is set before that, as Fastify accepts no new handlers
 * once it listens.
 */
const port = Number(process.env.PORT ?? 4173);
const dev = process.argv.includes('--dev');
const root = resolve(import.meta.dirname, '..');
const host = process.env.HOST ?? '127.0.0.1';
const app = await createServer({
  dist: dev ? undefined : resolve(root, 'dist'),
  stateFile: resolve(root, `node_modules/.cache/stand-in-${port}.jsonl`),
  loose: process.env.ANSWERS === 'loose',
  phones: !!process.env.HOST,
});

if (dev) {
  // Imported only here, so a start without the option does not load Vite.
  const { createServer: createVite } = await import('vite');
  // In middleware mode Vite opens no port of its own. Its hot updates also go through the server
  // of the application.
  const vite = await createVite({
    root,
    appType: 'mpa',
    server: { middlewareMode: true, hmr: { server: app.server } },
  });
  // All other paths are source files.
  app.setNotFoundHandler((request, reply) => {
    // Tells Fastify that the raw response is answered elsewhere. Without it, Fastify would handle
    // the same response as well.
    reply.hijack();
    vite.middlewares(request.raw, reply.raw);
  });
}

const address = await app.listen({ port, host }).catch((error: NodeJS.ErrnoException) => {
  // Only a port in use gets the hint, which suggests 4174 for 4173. Other errors end the start
  // with their own message.
  if (error.code !== 'EADDRINUSE') throw error;
  console.error(`Port ${port} is already in use. Choose another one: PORT=${port + 1} npm start`);
  process.exit(1);
});

/** The address for other devices, if the server accepts their connections. */
const networkInterface = Object.values(networkInterfaces())
  .flat()
  .find((own) => host === '0.0.0.0' && own?.family === 'IPv4' && !own.internal);

/**
 * Fills each column up to eight characters, so "DEMO" is followed by four spaces.
 */
const row = (...columns: string[]) => `  ${columns.map((text) => text.padEnd(8)).join('')}`;
console.log(
  [
    `\nVelkHR Onboarding   ${address}`,
    `Simulated phones    ${address}/android.html   ${address}/ios.html`,
    ...(networkInterface ? [`On other devices    http://${networkInterface.address}:${port}`] : []),
    `\nCandidates (every one-time password is ${demonstrationCode})`,
    ...createStore(Date.now()).candidates.flatMap(({ company, id, loginDescription }) =>
      loginDescription ? row(company.code, id, loginDescription) : [],
    ),
    '\nHR',
    ...companies.flatMap(({ code, employees }) =>
      employees.map((employee) => row(code, employee.code, `password ${employee.password}`)),
    ),
    '\nOpen positions, with QR codes',
    ...requisitions.map(({ company, id }) => `  ${address}/preonboarding/${company}/${id}`),
    '',
  ].join('\n'),
);
