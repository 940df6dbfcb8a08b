// The description of an open position.
import type { loginOperations } from '../../src/contracts/login';
import type { Handlers } from '../call';
import { requisitions } from '../data/requisitions';

export const jobDescriptionHandlers = {
  JobDescriptionByRequisitionId({ subscriptionName, requisitionId }) {
    // Requisitions are compared by upper-case company code and by id, so "acme" finds rows of
    // "ACME". An id that belongs to another company counts as not found.
    const code = String(subscriptionName).toUpperCase();
    const found = requisitions.find(({ company, id }) => company === code && id === requisitionId);
    if (!found) return { code: 0, message: 'Job description not found.' };
    // Takes out the fields that must not appear in the reply.
    const { company: _company, id: _id, experience: _experience, ...data } = found;
    return { code: 1, data };
  },
} satisfies Partial<Handlers<typeof loginOperations>>;
