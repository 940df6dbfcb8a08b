// The lists that follow from somebody's qualification.
import { classic } from '../service/wire/frames';
import { choicesOf, type Lookup } from './choices';

/** The streams of the qualification that this field of the form has. */
export const streams = (qualification: string): Lookup => ({
  from: [qualification],
  async ask(call, QualificationID) {
    const reply = await classic(
      'GetStreamFromQualification',
      { QualificationID: `${QualificationID}` },
      call,
    );
    return reply && choicesOf(reply.DataList, 'ID', 'Description');
  },
});

export const specializations = (stream: string): Lookup => ({
  from: [stream],
  async ask(call, StreamID) {
    const reply = await classic('GetSpecializationFromStream', { StreamID: `${StreamID}` }, call);
    return reply && choicesOf(reply.DataList, 'ID', 'Description');
  },
});
