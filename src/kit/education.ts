// The lists that follow from somebody's qualification. Certificates have lists of their own.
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

/** The streams of the qualification that this field of the form has. */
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
