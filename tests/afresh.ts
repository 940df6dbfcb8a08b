// For a file of journeys: the application, served once, and seeded afresh for each of them. A good part of them has
// `loose` answers: the service has servers that are less tidy than these.
import { afterAll, beforeEach } from 'vitest';
import { type Application, serveApplication } from './harness';

export async function serveAfresh(answers?: 'loose'): Promise<Application> {
  const application = await serveApplication(answers);
  beforeEach(async () => {
    await application.server('reset');
  });
  afterAll(() => application.close());
  return application;
}
