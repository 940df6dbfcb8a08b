// The lists that depend on a qualification. Certificates use other operations than degrees.
import type { MasterRow } from '../contracts/kit';
import type { ClassicReply } from '../contracts/operation';
import { type CallOptions, classic } from '../service/wire/frames';
import { choicesOf, type Lookup } from './choices';

const dependentChoices = (
  field: string,
  ask: (id: string, call: CallOptions) => Promise<ClassicReply<MasterRow[]> | undefined>,
): Lookup => ({
  dependsOn: [field],
  async load(call, id = '') {
    const reply = await ask(id, call);
    return reply && choicesOf(reply.DataList, 'ID', 'Description');
  },
});

/** `qualification` is the name of the field that holds the qualification. */
export const streams = (
  qualification: string,
  operation:
    | 'GetStreamFromQualification'
    | 'GetCertificationStreamFromQualification' = 'GetStreamFromQualification',
): Lookup =>
  dependentChoices(qualification, (QualificationID, call) => classic(operation, { QualificationID }, call));

export const specializations = (
  stream: string,
  operation:
    | 'GetSpecializationFromStream'
    | 'GetCertificationSpecializationFromStream' = 'GetSpecializationFromStream',
): Lookup => dependentChoices(stream, (StreamID, call) => classic(operation, { StreamID }, call));
