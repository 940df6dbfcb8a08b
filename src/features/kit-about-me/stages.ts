// Loads one part of About Me. The personal one comes as rows, the others as a table.
import type { BasicDetails } from '../../contracts/kit-about-me';
import { type CallOptions, classic } from '../../service/wire/frames';

export const loadStage =
  <Stage extends keyof BasicDetails>(stage: Stage) =>
  async (call: CallOptions) => {
    const reply = await classic('GetBasicDetails', { Stage: stage }, call);
    const { DataList } = reply ?? {};
    const rows = Array.isArray(DataList) ? DataList : DataList?.Table;
    return reply && { ...reply, DataList: rows as BasicDetails[Stage][] | undefined };
  };
