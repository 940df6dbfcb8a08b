// For a file of journeys: the application, served once, and seeded afresh for each of them.
import { afterAll, beforeEach } from 'vitest';
import { type Application, serveApplication } from './harness';

export async function serveAfresh(): Promise<Application> {
  const application = await serveApplication();
  beforeEach(async () => {
    await application.server('reset');
  });
  afterAll(() => application.close());
  return application;
}
