// Draws portraits, so that the demonstration needs no photos of real people.
import type { FastifyInstance } from 'fastify';
import type { Company } from './data/companies';
import { isWoman } from './data/names';
import { findCandidate, findCompany, findEmployee } from './data/store';
import type { Service } from './service';

/**
 * Draws an SVG portrait from nothing but an id and a first name, so the same person looks the same
 * each time and no picture is stored. The addresses given out and the route that answers them
 * share one form, with the company's code and the id. The route looks the person up and draws the
 * portrait on request.
 */
const backgrounds = ['#cfe6f3', '#f6dfc8', '#d9ead3', '#eadcf0', '#fbe7a9'];
const skins = ['#8d5b3c', '#c98f62', '#e9b98f', '#6b4226', '#f2cda8'];
const hairs = ['#2b1c14', '#4a2f1e', '#191a24', '#7a4a24'];
const shirts = ['#2f6f93', '#a13d4f', '#3c7a4e', '#7a3f8c', '#99431f', '#1f7a78'];
const [short, long, curls, bun] = [
  '<path d="M29 46a21 22 0 0 1 42 0z"/>',
  '<path d="M28 86V46a22 22 0 0 1 44 0v40z"/>',
  '<circle cx="34" cy="36" r="10"/><circle cx="50" cy="28" r="12"/><circle cx="66" cy="36" r="10"/>',
  '<circle cx="50" cy="19" r="8"/><path d="M29 48a21 23 0 0 1 42 0z"/>',
];
/**
 * A repeated cut is chosen more often: half of the numbers lead to long hair in the first list,
 * two thirds to short hair in the second.
 */
const cuts = { women: [long, curls, bun, long], others: [short, short, curls] };

/** The id is an applicant id or an employee code. */
export function portraitAddress({ company, id }: { company: Company; id: string }, origin: string): string {
  return `${origin}/portraits/${company.code}/${id}.svg`;
}

interface Person {
  firstName: string;
  /** An applicant id or an employee code. */
  id: string;
}

export function portrait({ id, firstName }: Person): string {
  // Keeps only the digits of the id. Without digits the number is 0, which picks the first entry
  // of each list.
  const number = Number(id.replace(/\D/g, ''));
  const fitting = cuts[isWoman(firstName) ? 'women' : 'others'];
  // For 4002 and step 3, 12006 % 5 is 1, the second background. No step shares a factor with the
  // length of its list, so every entry can be reached.
  const pick = (list: readonly string[], step: number) => list[(number * step) % list.length];
  // Later shapes cover earlier ones, so the hair has to come before the face.
  return (
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">' +
    `<rect width="100" height="100" fill="${pick(backgrounds, 3)}"/>` +
    `<g fill="${pick(hairs, 3)}">${pick(fitting, 1)}</g>` +
    `<path fill="${pick(shirts, 5)}" d="M14 100c0-20 16-28 36-28s36 8 36 28z"/>` +
    `<g fill="${pick(skins, 2)}"><path d="M43 60h14v14a7 7 0 0 1-14 0z"/><ellipse cx="50" cy="49" rx="17" ry="20"/></g>` +
    '<path d="M43 56q7 7 14 0" fill="none" stroke="#fff" stroke-width="2.4" stroke-linecap="round"/>' +
    '<g fill="#2b1c14"><circle cx="43.5" cy="47" r="2"/><circle cx="56.5" cy="47" r="2"/></g></svg>'
  );
}

export function servePortraits(app: FastifyInstance, service: Service): void {
  app.get<{ Params: { company: string; id: string } }>(
    '/portraits/:company/:id.svg',
    { config: { personal: true } },
    async (request, reply) => {
      const { company, id } = request.params;
      const employer = findCompany(service.store, company);
      // If a candidate and an employee have the same id, the candidate is shown.
      const person = findCandidate(service.store, employer, id) ?? findEmployee(employer, id);
      if (!person) return reply.callNotFound();
      // The id from the address is set explicitly, because employees are identified by a code.
      return reply.type('image/svg+xml').send(portrait({ ...person, id }));
    },
  );
}
