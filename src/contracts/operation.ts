// Describes an operation of the service, for both the client and the stand-in server.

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

type FirstRow<Data> = Data extends readonly (infer Row)[] ? Row : Data;

/**
 * Tells whether a reply confirms a change. `row` is its first row, or empty, with the code of a micro-service's reply. A
 * text is the reason for a refusal; usually the reason is found in the reply.
 */
export type Confirms<Row, Request = unknown, Reply = unknown> = (
  row: Partial<Row> & { code?: number },
  request: Request,
  reply: Reply,
) => boolean | string;

/** The services vary in case. */
export const isSuccess = (text = ''): boolean => /^success$/i.test(text);

/** For operations that change nothing. */
export const reads = null;

/** For changes whose reply is not specified. */
export const anyReply = () => true;

export interface ReplyFormat {
  /** Maps the names that some servers use for a field of the reply to the usual one. */
  readonly aliases?: Readonly<Record<string, string>>;
  /** Each company names the columns of its lists, so a name says nothing about the values. They are kept as sent. */
  readonly hasOwnColumns?: boolean;
}

interface OperationBase<Request, Reply> extends ReplyFormat {
  /** Type information only, never set. */
  readonly types?: { request: Request; reply: Reply };
  /** `reads`, or the reply that confirms the change. Other replies never reach the caller. */
  readonly confirms: typeof reads | Confirms<never, never, never>;
  /** The setting that selects the environment. External services have none. */
  readonly server?: 'server_name' | 'production_server' | 'mrec_server';
  /** Appended to the URL of the service. If it ends in "/", the name of the operation is added. */
  readonly path: string;
}

/** An encrypted request, sent to one of the classic services. */
export interface ClassicOperation<Request = unknown, Reply = unknown> extends OperationBase<Request, Reply> {
  readonly frame: 'classic';
  readonly base: ClassicBase;
  /** The fields of the session's identity that are added to every request. */
  readonly identity: readonly IdentityField[];
  /** The service expects the codes of the company and the employee in capitals, not as HR has typed them. */
  readonly codesInCapitals?: boolean;
  /** Sent as JSON without encryption, which a few operations need. */
  readonly plain?: boolean;
}

/** A versioned REST endpoint, usually with a bearer token. */
export interface MicroOperation<Request = unknown, Reply = unknown> extends OperationBase<Request, Reply> {
  readonly frame: 'micro';
  readonly base: '_server' | '_baseurl';
  readonly method: 'GET' | 'POST';
  readonly bearer: boolean;
  /** If it reads something, the reply must have a truthy `code`. For other operations only `data` matters. */
  readonly checksCode?: boolean;
}

/** The HR web API, which uses unencrypted JSON. */
export interface HrOperation<Request = unknown, Reply = unknown> extends OperationBase<Request, Reply> {
  readonly frame: 'hr';
  readonly base: '_server_new';
  readonly envelope: boolean;
}

/** Uploads a file, with the other fields in the query. Replies with the name of the stored file. */
export interface HandlerOperation<Request = unknown> extends OperationBase<Request, string> {
  readonly frame: 'handler';
  readonly base: '_file_upload_path' | '_candidateportal_file_upload_path';
}

/** A multipart request to a micro-service. */
export interface UploadOperation<Request = unknown, Reply = unknown> extends OperationBase<Request, Reply> {
  readonly frame: 'upload';
  readonly base: MicroOperation['base'];
  readonly bearer: boolean;
}

/** A third-party service, which is called without the session's identity. */
export interface OutsideOperation<Request = unknown, Reply = unknown> extends OperationBase<Request, Reply> {
  readonly frame: 'outside';
  /** The key of the service's URL in `baseUrls`. */
  readonly base: string;
}

export type Operation =
  ClassicOperation | MicroOperation | HrOperation | HandlerOperation | UploadOperation | OutsideOperation;

/** The identity in HR's requests that do not concern a single candidate. */
export const hrIdentity = { identity: ['SubscriptionName', 'EmployeeCode', 'AuthToken'] } as const;

export const hrIdentityInCapitals = { ...hrIdentity, codesInCapitals: true } as const;

/** The identity in requests for company-wide data. */
export const companyIdentity: readonly IdentityField[] = ['SubscriptionName', 'AuthToken'];

const candidateIdentity: readonly IdentityField[] = ['SubscriptionName', 'ApplicantID', 'AuthToken'];

/** For requests without a session. */
export const open = { bearer: false };

/** The service that stores the joining kit. */
export const kitBase = '_candidateportal_server';

/** If the reply is not a `DataList` of rows, pass its type as the third argument. */
export function classic<Request, DataList, Reply = ClassicReply<DataList>>(
  confirms: typeof reads | Confirms<FirstRow<DataList>, Request, Reply>,
  base: ClassicBase = '_server',
  details: Partial<
    Pick<ClassicOperation, 'path' | 'identity' | 'codesInCapitals' | 'plain' | keyof ReplyFormat>
  > = {},
): ClassicOperation<Request, Reply> {
  return {
    frame: 'classic',
    server: 'server_name',
    confirms,
    base,
    path: '/',
    identity: candidateIdentity,
    ...details,
  };
}

/** The usual confirmation of the micro-services. */
export const accepted: Confirms<unknown> = ({ code }) => !!code;

export function micro<Request, Data>(
  confirms: typeof reads | Confirms<FirstRow<Data>, Request, MicroServiceReply<Data>>,
  method: 'GET' | 'POST',
  path: string,
  details: Partial<Pick<MicroOperation, 'bearer' | 'base' | 'checksCode' | keyof ReplyFormat>> = {},
): MicroOperation<Request, MicroServiceReply<Data>> {
  return {
    frame: 'micro',
    server: 'mrec_server',
    confirms,
    base: '_server',
    path,
    method,
    bearer: true,
    ...details,
  };
}

export function hr<Request, Reply>(
  confirms: typeof reads | Confirms<Reply, Request>,
  path: string,
  details: { envelope?: boolean } = {},
): HrOperation<Request, Reply> {
  return {
    frame: 'hr',
    server: 'production_server',
    confirms,
    base: '_server_new',
    path,
    envelope: false,
    ...details,
  };
}

/** Errors that the file handlers return in place of the stored file's name. */
const handlerErrors = [
  'file uploaded failed',
  'subscription name not found',
  'filehandler upload document from errors',
  'invalid file type',
];

/** Some handlers return the name in quotes. */
export function storedName(reply: unknown): string | undefined {
  const name = typeof reply === 'string' ? reply.replaceAll('"', '').trim() : '';
  return handlerErrors.includes(name.toLowerCase()) ? undefined : name || undefined;
}

export function storeFile<Request extends { file: File }>(
  base: HandlerOperation['base'],
): HandlerOperation<Request> {
  const confirms = (_row: object, _request: Request, reply: unknown) => !!storedName(reply);
  return { frame: 'handler', server: 'server_name', confirms, base, path: '' };
}

export function upload<Request, Data>(
  confirms: typeof reads | Confirms<Data, Request, MicroServiceReply<Data>>,
  path: string,
  details: { bearer?: boolean; base?: MicroOperation['base'] } = {},
): UploadOperation<Request, MicroServiceReply<Data>> {
  return {
    frame: 'upload',
    server: 'mrec_server',
    confirms,
    base: '_server',
    path,
    bearer: true,
    ...details,
  };
}

/** Sent as a form if the request contains a file, otherwise as JSON. */
export function outside<Request, Reply>(
  confirms: typeof reads | Confirms<Reply, Request>,
  base: string,
  path = '',
): OutsideOperation<Request, Reply> {
  return { frame: 'outside', confirms, base, path };
}

export type RequestOf<O> = O extends OperationBase<infer Request, unknown> ? Request : never;
export type ReplyOf<O> = O extends OperationBase<unknown, infer Reply> ? Reply : never;
