// The servers send booleans and numbers either as such or as strings. This file tells which fields are which.
// If a field is a boolean or number in the reply types, but neither its name nor the tables below say so,
// compilation fails.
import type { ChatMessageBody, Presence, StoredMessage } from './chat';
import type { VersionReply } from './language';
import type { HandlerName, OperationName, OutsideName, Reply } from './operations';

type Scalar = string | number | boolean;

/** The names and kinds of all fields in a type, including nested ones. */
type Fields<Part, Name extends string = never> = Part extends Scalar
  ? [Name, Part extends boolean ? 'flag' : Part extends number ? 'number' : 'text']
  : Part extends readonly (infer Row)[]
    ? Fields<Row, Name>
    : Part extends object
      ? {
          [Key in keyof Part & string]-?: string extends Key ? never : Fields<NonNullable<Part[Key]>, Key>;
        }[keyof Part & string]
      : never;

type OwnOperation = Exclude<OperationName, OutsideName | HandlerName>;

type ReplyFields =
  | { [Name in OwnOperation]: Fields<Reply<Name>> }[OwnOperation]
  | Fields<VersionReply | ChatMessageBody | StoredMessage | Presence>;

/** The classic services capitalise field names. */
type FieldName<Kind> = Uncapitalize<Extract<ReplyFields, [string, Kind]>[0]>;

type Flag = `is${Capitalize<string>}` | `${string}Flag`;

/** Operations share these names, so a name that is also used for a text or an id is not converted. */
const flags: Record<Exclude<FieldName<'flag'>, Flag | FieldName<'text'>>, true> = {
  appointmentLetterGenerated: true,
  documentsSubmitted: true,
  employeeCodeGenerated: true,
  isonline: true,
  requestedOfferExtension: true,
  showStatusScreen: true,
  success: true,
};

const numbers: Record<Exclude<FieldName<'number'>, FieldName<'text'>>, true> = {
  code: true,
  comparison: true,
  fLAG: true,
  offerExpiryDateTimestamp: true,
  offerExtensionDateTimestamp: true,
  questionTimer: true,
  randomizeQuestionsCount: true,
  stageID: true,
  stageId: true,
  ts: true,
};

type Kind = 'setting' | 'flag' | 'number' | 'asSent' | 'text' | 'record' | 'rows';

/** A cache, because a list of candidates has about a hundred thousand fields but only twenty names. */
const cache = new Map<string, Kind>();

export function fieldKind(field: string): Kind {
  const kind = cache.get(field) ?? kindByName(field.charAt(0).toLowerCase() + field.slice(1));
  cache.set(field, kind);
  return kind;
}

/** The service expects ids back as it sent them, and an empty amount differs from a missing one. */
function kindByName(name: string): Kind {
  if (name === 'data') return 'record';
  if (name === 'dataList') return 'rows';
  if (name.endsWith('Flag')) return 'setting';
  if (/^is[A-Z]/.test(name) || Object.hasOwn(flags, name)) return 'flag';
  if (Object.hasOwn(numbers, name)) return 'number';
  return /id$|^amount$/i.test(name) ? 'asSent' : 'text';
}
