// How an operation of the service is described: once, for the client that calls it and the server that answers.

export type ClassicBase = '_server' | '_candidateportal_server' | '_recruit_server';
export type IdentityField = 'SubscriptionName' | 'ApplicantID' | 'EmployeeCode' | 'AuthToken';

export interface ClassicReply<DataList = unknown> {
  DataList?: DataList;
  Message?: string;
}

export interface MicroServiceReply<Data = unknown> {
  code?: number;
  data?: Data;
  message?: string;
}

/** The types travel with the operation and exist for the compiler only. */
interface Typed<Request, Reply> {
  readonly types?: { request: Request; reply: Reply };
  /** Where the name does not tell it: see `onlyReads`. */
  readonly reads?: boolean;
}

/** An encrypted envelope posted to a route service. */
export interface ClassicOperation<Request = unknown, Reply = unknown> extends Typed<Request, Reply> {
  readonly frame: 'classic';
  readonly base: ClassicBase;
  /** What the frame itself adds of the session's identity. */
  readonly identity: readonly IdentityField[];
  /** A few operations take the request as plain JSON. */
  readonly plain?: boolean;
  /** It is about one candidate, though it names none by the identity. */
  readonly aboutCandidate?: boolean;
}

/** A path under a version prefix, as a rule with a bearer token. */
export interface MicroOperation<Request = unknown, Reply = unknown> extends Typed<Request, Reply> {
  readonly frame: 'micro';
  readonly base: '_server' | '_baseurl';
  readonly method: 'GET' | 'POST';
  readonly bearer: boolean;
}

/** The HR web API: method calls and records in plain JSON. */
export interface HrOperation<Request = unknown, Reply = unknown> extends Typed<Request, Reply> {
  readonly frame: 'hr';
  readonly envelope: boolean;
}

/** Where files go: to one of the handlers, which answer with the stored name, or to a micro-service. */
export type UploadBase = '_file_upload_path' | '_candidateportal_file_upload_path' | MicroOperation['base'];

/** A form; what is a file in the request travels as one. */
export interface UploadOperation<Request = unknown, Reply = unknown> extends Typed<Request, Reply> {
  readonly frame: 'upload';
  readonly base: UploadBase;
  readonly bearer: boolean;
}

/** A service of another house, which knows nothing of our sessions. */
export interface OutsideOperation<Request = unknown, Reply = unknown> extends Typed<Request, Reply> {
  readonly frame: 'outside';
  /** The key of its address in the table, and what follows it. */
  readonly base: string;
  readonly path: string;
}

export type Operation = ClassicOperation | MicroOperation | HrOperation | UploadOperation | OutsideOperation;

/** What an HR user's requests say of the session when they are about no candidate. */
export const employer: readonly IdentityField[] = ['SubscriptionName', 'EmployeeCode', 'AuthToken'];

/** What they say where no person is named: the lists of a company, for instance. */
export const company: readonly IdentityField[] = ['SubscriptionName', 'AuthToken'];

const person: readonly IdentityField[] = ['SubscriptionName', 'ApplicantID', 'AuthToken'];

/** Where the joining kit is kept. */
export const portal = '_candidateportal_server';

/** A reply of another form than rows in a `DataList` is named as the third type. */
export function classic<Request, DataList, Reply = ClassicReply<DataList>>(
  base: ClassicBase,
  details: Partial<Pick<ClassicOperation, 'identity' | 'plain' | 'aboutCandidate' | 'reads'>> = {},
): ClassicOperation<Request, Reply> {
  return { frame: 'classic', base, identity: person, ...details };
}

export function micro<Request, Data>(
  method: 'GET' | 'POST',
  details: { bearer?: boolean; base?: '_server' | '_baseurl'; reads?: boolean } = {},
): MicroOperation<Request, MicroServiceReply<Data>> {
  return { frame: 'micro', base: '_server', method, bearer: true, ...details };
}

export function hr<Request, Reply>(
  details: { envelope?: boolean; reads?: boolean } = {},
): HrOperation<Request, Reply> {
  return { frame: 'hr', envelope: false, ...details };
}

/** Texts of the request become query fields; the reply is the name under which the file was stored. */
export function storeFile<Request extends { file: File }>(
  base: '_file_upload_path' | '_candidateportal_file_upload_path',
): UploadOperation<Request, string> {
  return { frame: 'upload', base, bearer: false };
}

export function upload<Request, Data>(
  details: { bearer?: boolean; base?: MicroOperation['base']; reads?: boolean } = {},
): UploadOperation<Request, MicroServiceReply<Data>> {
  return { frame: 'upload', base: '_server', bearer: true, ...details };
}

/** With a file in its request it is sent a form, otherwise JSON. */
export function outside<Request, Reply>(base: string, path = ''): OutsideOperation<Request, Reply> {
  return { frame: 'outside', base, path };
}

export type RequestOf<O> = O extends Typed<infer Request, unknown> ? Request : never;
export type ReplyOf<O> = O extends Typed<unknown, infer Reply> ? Reply : never;
