// Starts the application for the journeys of a file, and resets its data before each of them. Some files use `loose`
// replies, which are as inconsistent as those of some real servers.
import { afterAll, beforeEach } from 'vitest';
import { type Application, serveApplication } from './harness';

export async function startApplication(answers?: 'loose'): Promise<Application> {
  const application = await serveApplication(answers);
  beforeEach(async () => {
    await application.server('reset');
  });
  afterAll(() => application.close());
  return application;
}
