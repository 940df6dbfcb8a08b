// What all four tabs load: their records, and the lists that their fields choose from.
import type { SkillsRecords } from '../../contracts/kit-skills';
import type { ClassicReply } from '../../contracts/operation';
import { listsOf } from '../../kit/choices';
import { type CallOptions, classic } from '../../service/wire/frames';

export const loadStage =
  <Stage extends keyof SkillsRecords>(Stage: Stage) =>
  async (call: CallOptions) => {
    const reply = await classic('GetSkillsAndQualificationsDetails', { Stage }, call);
    return reply as ClassicReply<SkillsRecords[Stage][]> | undefined;
  };

export const skillsMaster = listsOf((call) => classic('GetSkillsMaster', {}, call));
