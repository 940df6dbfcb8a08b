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

interface Typed<Request, Reply> {
  /** For the compiler only. */
  readonly types?: { request: Request; reply: Reply };
  /** The setting that names the environment; other houses have none. */
  readonly server?: 'server_name' | 'production_server' | 'mrec_server';
  /** What follows the address of its service. A path that ends in "/" goes on with the operation's name. */
  readonly path: string;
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
  /** What some servers call a field of the reply, with its name here. */
  readonly otherNames?: Readonly<Record<string, string>>;
}

/** A path under a version prefix, as a rule with a bearer token. */
export interface MicroOperation<Request = unknown, Reply = unknown> extends Typed<Request, Reply> {
  readonly frame: 'micro';
  readonly base: '_server' | '_baseurl';
  readonly method: 'GET' | 'POST';
  readonly bearer: boolean;
  /** Without a true `code` it has refused; that of the others means nothing beside their data. */
  readonly checksCode: boolean;
}

/** The HR web API: method calls and records in plain JSON. */
export interface HrOperation<Request = unknown, Reply = unknown> extends Typed<Request, Reply> {
  readonly frame: 'hr';
  readonly base: '_server_new';
  readonly envelope: boolean;
}

/** A handler takes one file, and its other fields as a query. It answers with the name under which it is stored. */
export interface HandlerOperation<Request = unknown> extends Typed<Request, string> {
  readonly frame: 'handler';
  readonly base: '_file_upload_path' | '_candidateportal_file_upload_path';
}

/** A form for a micro-service; what is a file in the request travels as one. */
export interface UploadOperation<Request = unknown, Reply = unknown> extends Typed<Request, Reply> {
  readonly frame: 'upload';
  readonly base: MicroOperation['base'];
  readonly bearer: boolean;
}

/** A service of another house, which knows nothing of our sessions. */
export interface OutsideOperation<Request = unknown, Reply = unknown> extends Typed<Request, Reply> {
  readonly frame: 'outside';
  /** The key of its address in the table. */
  readonly base: string;
}

export type Operation =
  ClassicOperation | MicroOperation | HrOperation | HandlerOperation | UploadOperation | OutsideOperation;

/** What an HR user's requests say of the session when they are about no candidate. */
export const hrIdentity = { identity: ['SubscriptionName', 'EmployeeCode', 'AuthToken'] } as const;

/** What they say where no person is named: the lists of a company, for instance. */
export const company: readonly IdentityField[] = ['SubscriptionName', 'AuthToken'];

const person: readonly IdentityField[] = ['SubscriptionName', 'ApplicantID', 'AuthToken'];

/** Where the joining kit is kept. */
export const portal = '_candidateportal_server';

/** A reply of another form than rows in a `DataList` is named as the third type. */
export function classic<Request, DataList, Reply = ClassicReply<DataList>>(
  base: ClassicBase,
  details: Partial<
    Pick<ClassicOperation, 'path' | 'identity' | 'plain' | 'aboutCandidate' | 'reads' | 'otherNames'>
  > = {},
): ClassicOperation<Request, Reply> {
  return { frame: 'classic', server: 'server_name', base, path: '/', identity: person, ...details };
}

export function micro<Request, Data>(
  method: 'GET' | 'POST',
  path: string,
  details: Partial<Pick<MicroOperation, 'bearer' | 'base' | 'reads' | 'checksCode'>> = {},
): MicroOperation<Request, MicroServiceReply<Data>> {
  return {
    frame: 'micro',
    server: 'mrec_server',
    base: '_server',
    path,
    method,
    bearer: true,
    checksCode: method === 'POST',
    ...details,
  };
}

export function hr<Request, Reply>(
  path: string,
  details: { envelope?: boolean; reads?: boolean } = {},
): HrOperation<Request, Reply> {
  return { frame: 'hr', server: 'production_server', base: '_server_new', path, envelope: false, ...details };
}

export function storeFile<Request extends { file: File }>(
  base: HandlerOperation['base'],
): HandlerOperation<Request> {
  return { frame: 'handler', server: 'server_name', base, path: '' };
}

export function upload<Request, Data>(
  path: string,
  details: { bearer?: boolean; base?: MicroOperation['base']; reads?: boolean } = {},
): UploadOperation<Request, MicroServiceReply<Data>> {
  return { frame: 'upload', server: 'mrec_server', base: '_server', path, bearer: true, ...details };
}

/** With a file in its request it is sent a form, otherwise JSON. */
export function outside<Request, Reply>(base: string, path = ''): OutsideOperation<Request, Reply> {
  return { frame: 'outside', base, path };
}

export type RequestOf<O> = O extends Typed<infer Request, unknown> ? Request : never;
export type ReplyOf<O> = O extends Typed<unknown, infer Reply> ? Reply : never;
