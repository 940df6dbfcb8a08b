// How an operation of the service is described: once, for the client that calls it and the server that answers.

export type ClassicBase = '_server' | '_candidateportal_server' | '_recruit_server';
export type IdentityField = 'SubscriptionName' | 'ApplicantID' | 'AuthToken';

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
}

/** An encrypted envelope posted to a route service. */
export interface ClassicOperation<Request = unknown, Reply = unknown> extends Typed<Request, Reply> {
  readonly frame: 'classic';
  readonly base: ClassicBase;
  /** What the frame itself adds of the session's identity. */
  readonly identity: readonly IdentityField[];
  /** A few operations take the request as plain JSON. */
  readonly plain?: boolean;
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

export type Operation = ClassicOperation | MicroOperation | HrOperation;

const person: readonly IdentityField[] = ['SubscriptionName', 'ApplicantID', 'AuthToken'];

export function classic<Request, DataList>(
  base: ClassicBase,
  details: { identity?: readonly IdentityField[]; plain?: boolean } = {},
): ClassicOperation<Request, ClassicReply<DataList>> {
  return { frame: 'classic', base, identity: person, ...details };
}

export function micro<Request, Data>(
  method: 'GET' | 'POST',
  details: { bearer?: boolean; base?: '_server' | '_baseurl' } = {},
): MicroOperation<Request, MicroServiceReply<Data>> {
  return { frame: 'micro', base: '_server', method, bearer: true, ...details };
}

export function hr<Request, Reply>(details: { envelope?: boolean } = {}): HrOperation<Request, Reply> {
  return { frame: 'hr', envelope: false, ...details };
}

export type RequestOf<O> = O extends Typed<infer Request, unknown> ? Request : never;
export type ReplyOf<O> = O extends Typed<unknown, infer Reply> ? Reply : never;
