// @vitest-environment node
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { deployment } from '../src/config/deployment';
import { candidatesOperations } from '../src/contracts/candidates';
import { hrKitOperations } from '../src/contracts/hr-kit';
import type { ClassicName, HrName, MicroName, OperationName } from '../src/contracts/operations';
import { operations } from '../src/contracts/operations';
import { encryptRequestText, randomKey } from '../src/lib/ciphers';
import { createServer } from './app';
import { operationPaths } from './operation-paths';

/**
 * Date.UTC counts months from 0, so the first 2 stands for March.
 */
const start = Date.UTC(2026, 2, 2, 10);
const day = 86_400_000;
/**
 * The server's clock reads this variable on each call, so a test moves time forward by assigning
 * to it.
 */
let now = start;
let app: FastifyInstance;

// Resets the time as well, because some tests advance it and the next one would otherwise start
// late.
beforeEach(async () => {
  now = start;
  app = await createServer({ clock: () => now });
});
// Returning the promise makes the runner wait until the server has closed before the next test
// creates another.
afterEach(() => {
  vi.restoreAllMocks();
  return app.close();
});

/** Encrypts a request like the client, whose clock may differ. */
function encrypt(text: string, time = now, key = randomKey()) {
  // Takes the UTC date apart and turns it round: 2026-03-02 becomes 02/03/2026, followed by the
  // suffix. The date is thus part of the initialisation vector, and a request from another day has
  // a different one.
  const [year, month, date] = new Date(time).toISOString().slice(0, 10).split('-');
  const iv = `${date}/${month}/${year}${deployment.requestIvSuffix}`;
  // The key travels with the text, but the vector does not, so the server has to work it out from
  // its own date.
  return { Input: encryptRequestText(text, key, iv), SyncVal: key };
}

/**
 * Returns the parsed body without looking at the status. Tests that check a status or a body that
 * is not JSON call app.inject themselves.
 */
async function post(url: string, payload: object, headers = {}) {
  const reply = await app.inject({ method: 'POST', url, payload, headers });
  return reply.json();
}

/**
 * An operation can have several paths, one for each environment. The first is enough here.
 */
const urlOf = (name: OperationName) => [...operationPaths(name)][0] ?? '';
/**
 * Classic operations get an encrypted record, while the two helpers below send theirs as plain
 * JSON. `time` is the client's clock, which differs from the server's in one test.
 */
const classic = (name: ClassicName, record: object, time = now) =>
  post(urlOf(name), encrypt(JSON.stringify(record), time));
const micro = (name: MicroName, record: object) => post(urlOf(name), record);
const hr = (name: HrName, record: object) => post(urlOf(name), record);

/**
 * Requests a code before entering it, since a code that was not requested is refused. The result
 * has the three fields that identify a session, so tests can spread it into later requests. Each
 * call counts towards the applicant's limit of codes.
 */
async function logIn(applicant: string, company = 'DEMO') {
  const person = { SubscriptionName: company, ApplicantID: applicant };
  await classic('generate_OTP', person);
  const { DataList } = await classic('verify_OTP', { ...person, VerificationCode: '12345' });
  return { ...person, AuthToken: String(DataList[0].AuthToken) };
}

/**
 * Encrypts just the password, not the whole record. Returns the reply as it is, because its format
 * depends on the company.
 */
async function logInEmployer(company: string, code: string, password = 'demo1234') {
  const { Input, SyncVal } = encrypt(password);
  return hr('EmployerLogin', { SubscriptionName: company, Empcode: code, Password: Input, SyncVal });
}

/**
 * Exchanges the token of a login for a bearer token, which the newer operations expect in a
 * header. The same three values go by other field names there.
 */
const bearerOf = async ({ SubscriptionName, ApplicantID, AuthToken }: Awaited<ReturnType<typeof logIn>>) => {
  const { data } = await micro('RefreshToken', {
    authToken: AuthToken,
    subscriptionName: SubscriptionName,
    obapplicantId: ApplicantID,
    roleDescription: 'applicant',
  });
  return String(data.refreshToken);
};

/**
 * Returns the whole reply, because callers check its status as well. The session's token goes into
 * the query and the bearer token into the header.
 */
const applicantInfo = (token: string, bearer: string) =>
  app.inject({
    url: `${urlOf('GetApplicantInfoMser')}?AuthToken=${token}`,
    headers: { authorization: `Bearer ${bearer}` },
  });

test('requests are decrypted if the client clock is at most one day off', async () => {
  const me = await logIn('1001');
  for (const days of [-1, 0, 1]) {
    // Only the client's date moves: for days = 1 the vector has 03/03/2026 while the server's
    // clock stays at 02/03/2026.
    const reply = await classic('GetApplicantInfo', me, now + days * day);
    expect(reply.DataList[0].FirstName).toBe('Maya');
  }
  expect(await classic('GetApplicantInfo', me, now + 2 * day)).toEqual({ Message: 'Invalid SyncVal' });
  // Without encryption there is no SyncVal at all, which gets a different message from one that
  // does not fit.
  expect(await post(urlOf('GetApplicantInfo'), me)).toEqual({ Message: 'Empty SyncVal' });
});

test('candidates can only read their own record, and HR only those of the own company', async () => {
  const me = await logIn('1001');
  const { Response } = await logInEmployer('demo', 'e100');
  const read = (fields: object) => classic('GetApplicantInfo', fields);
  // Has the same fields as a candidate's session but HR's token, so the token decides what may be
  // read.
  const employer = { SubscriptionName: 'DEMO', ApplicantID: '1002', AuthToken: Response.key };

  expect(await read({ ...me, ApplicantID: '1002' })).toEqual({ Message: 'Invalid Token' });
  expect(await read({ ...me, SubscriptionName: 'FIXED' })).toEqual({ Message: 'Invalid Token' });
  expect((await read(employer)).DataList[0].FirstName).toBe('Arjun');
  // Applicant 2001 is requested twice, first under HR's own company and then under the other one.
  // The first finds no record, the second fails because the token belongs to another company.
  expect((await read({ ...employer, ApplicantID: '2001' })).DataList).toBeUndefined();
  expect((await read({ ...employer, SubscriptionName: 'FIXED', ApplicantID: '2001' })).Message).toBe(
    'Invalid Token',
  );
  // HR may read this candidate, as shown above, but may not accept the offer on the candidate's
  // behalf.
  expect((await classic('SaveOfferedDetails', employer)).DataList).toBeUndefined();

  // An applicant without an offer cannot accept one.
  expect(await classic('SaveOfferedDetails', await logIn('1013'))).toEqual({
    Message: 'There is no offer yet',
  });

  // HR users without access to onboarding cannot read candidates.
  const colleague = (await logInEmployer('DEMO', 'E102')).Response.key;
  expect((await read({ ...employer, AuthToken: colleague })).Message).toBe(
    'You have no access to candidates',
  );
  // Stages are looked up in an object, whose inherited "constructor" must not be called.
  const records = await classic('GetSkillsAndQualificationsDetails', { ...me, Stage: 'constructor' });
  expect(records.DataList).toBeUndefined();
});

test('malformed requests are client errors', async () => {
  const me = await logIn('1002');
  // Keeps expected errors out of the test output. The spy is removed after the test.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const form = { 'content-type': 'multipart/form-data; boundary=a' };
  // Has the headers of a file but no closing boundary, so the upload ends in the middle of the
  // content.
  const file = '--a\r\nContent-Disposition: form-data; name="f"; filename="a.pdf"\r\n\r\n';
  // A complete, empty field. Repeated 1000 times it is well-formed but has too many parts, hence
  // 413 instead of 400.
  const field = '--a\r\nContent-Disposition: form-data; name="f"\r\n\r\n\r\n';
  // The first entry is encrypted correctly but lacks the fields that the operation needs, so it
  // fails after decryption.
  for (const [url, payload, headers, status] of [
    [urlOf('AddUpdateSkillsDetails'), encrypt(JSON.stringify(me)), {}, 400],
    [urlOf('FileHandler'), `${file}cut off`, form, 400],
    [urlOf('FileHandler'), `${field.repeat(1000)}--a--\r\n`, form, 413],
  ] as const) {
    const { statusCode } = await app.inject({ method: 'POST', url, payload, headers });
    expect(statusCode, url).toBe(status);
  }
});

test("HR gets all candidates in one reply, and candidates cannot use HR's operations", async () => {
  const { Response } = await logInEmployer('DEMO', 'E100');
  const hr = { SubscriptionName: 'DEMO', EmployeeCode: 'E100', AuthToken: Response.key };
  const everybody = (await classic('GetAllCandidateDetails', hr)).DataList;
  expect(everybody.length).toBeGreaterThan(5000);
  // A set drops duplicates, so equal sizes mean that no candidate appears twice.
  expect(new Set(everybody.map((row: { CandidateID: string }) => row.CandidateID)).size).toBe(
    everybody.length,
  );
  // The leading space and the lower case must not matter, and neither '' nor '0' may act as a
  // filter. Otherwise Maya Fernandes would not be found.
  const search = { ...hr, SearchText: ' fernandes', ApplicationStageID: '', RequisitionID: '0' };
  expect((await classic('GetSearchAllCandidateDetails', search)).DataList).toMatchObject([
    { CandidateName: 'Maya Fernandes' },
  ]);

  const me = await logIn('1002');
  // Takes the names from the contracts, so an operation added to either group is checked without a
  // change here. Plain operations would not understand an encrypted record, hence the two ways to
  // send.
  for (const name of Object.keys({ ...candidatesOperations, ...hrKitOperations }) as ClassicName[]) {
    const send = operations[name].plain ? post(urlOf(name), me) : classic(name, me);
    expect((await send).Message, name).toMatch(/^(Invalid Token|Only HR can do this)$/);
  }
});

test('a request with the ids of two candidates is rejected', async () => {
  const { Response } = await logInEmployer('DEMO', 'E100');
  const hr = { SubscriptionName: 'DEMO', EmployeeCode: 'E100', AuthToken: Response.key, SignUpID: 501 };
  const find = async (SearchText: string) =>
    (await classic('GetSearchAllCandidateDetails', { ...hr, SearchText })).DataList[0];
  const [arjun, leela] = [await find('Arjun Nair'), await find('Leela Iyer')];
  // Later properties win, so the ids passed in replace those of `hr`. The callers repeat SignUpID
  // after the candidate's row to keep it at 501 whatever the row contains.
  const generate = (ids: object) => post(urlOf('CreateJoiningConfirmation'), { ...hr, ...ids });
  // All ids are Arjun's except the application, which is Leela's. Each exists by itself, so just
  // the combination can be the reason for the refusal.
  expect(await generate({ ...arjun, ApplicationID: leela.ApplicationID, SignUpID: 501 })).toEqual({
    Message: 'Application not found',
  });
  // The same request with the ids of one person succeeds, which shows that the other fields were
  // valid.
  const [row] = (await generate({ ...arjun, SignUpID: 501 })).DataList;
  expect(row).toMatchObject({ Message: 'Success', EmployeeCode: expect.any(String) });
});

test('a bearer token expires after half an hour or with its session', async () => {
  const me = await logIn('1001');
  const first = await bearerOf(me);
  expect((await applicantInfo(me.AuthToken, first)).json().data.candidateFirstName).toBe('Maya');
  // A day of 86,400,000 ms divided by 24 is one hour, well past the half hour.
  now += day / 24;
  expect((await applicantInfo(me.AuthToken, first)).statusCode).toBe(401);
  // The session outlives its bearer token, so a new one can be fetched without another login.
  const second = await bearerOf(me);
  expect((await applicantInfo(me.AuthToken, second)).statusCode).toBe(200);
  await classic('LogOutFromOnBoarding', me);
  // No time has passed since the second token was issued, so the logout alone makes it invalid.
  expect((await applicantInfo(me.AuthToken, second)).statusCode).toBe(401);
  expect(await classic('GetApplicantInfo', me)).toEqual({ Message: 'Invalid Token' });
});

test('the employer login checks the encrypted password and supports both reply formats', async () => {
  const current = await logInEmployer('DEMO', 'E100');
  expect(current.Response).toMatchObject({ Code: 1, SignUpID: 501 });
  // This company gets the older format: the code is at the top level, and Table6 is a string that
  // contains JSON and must be parsed again.
  const older = await logInEmployer('FIXED', 'E200');
  expect(older.Code).toBe(1);
  expect(JSON.parse(older.Table6)[0].Token).toBeTruthy();

  expect((await logInEmployer('DEMO', 'E100', 'demo1235')).Response.Code).toBe(0);
  expect((await logInEmployer('FIXED', 'E200', 'demo')).Code).toBe(0);
  // E200 logged in to FIXED above, so this shows that employee codes are looked up within the
  // company.
  expect((await logInEmployer('DEMO', 'E200')).Response.Code).toBe(0);
});

test('requests and attempts for one-time passwords are limited', async () => {
  const person = { SubscriptionName: 'DEMO', ApplicantID: '1001' };
  const verify = async (VerificationCode: string) => classic('verify_OTP', { ...person, VerificationCode });
  // The right code is refused as long as none has been requested.
  expect(await verify('12345')).toEqual({ Message: 'Not a validate OTP' });
  // Three requests are allowed, and the fourth within the same minute is refused.
  for (let i = 0; i < 3; i++)
    expect((await classic('generate_OTP', person)).DataList[0].type).toBe('success');
  expect(await classic('generate_OTP', person)).toEqual({ Message: 'You have exceeded limit for otp.' });
  // After five wrong attempts even the right code no longer works, so trying all codes is not
  // possible.
  for (let i = 0; i < 5; i++) await verify('54321');
  expect(await verify('12345')).toEqual({ Message: 'Not a validate OTP' });
  // One minute later a code can be requested again, and the new one accepts attempts.
  now += 60_000;
  await classic('generate_OTP', person);
  expect((await verify('12345')).DataList[0].type).toBe('success');
});

test('a quick PIN needs a one-time password, works on one device, and is blocked after wrong attempts', async () => {
  const device = { deviceId: 'phone-1', deviceManufacturerName: 'Any', deviceOS: 'Android' };
  const person = { ...device, subscriptionName: 'DEMO', obApplicantId: '1001' };
  // A second person on the same device, needed to show that two people cannot share a PIN there.
  const other = { ...person, obApplicantId: '1002' };
  const verify = async (who: typeof person) => {
    await micro('GenerateQuickPinOTP', who);
    return (await micro('VerifyQuickPinOTP', { ...who, verificationCode: '12345' })).code;
  };
  const pin = { ...person, verificationCode: '12345', quickPin: '2468', confirmQuickPin: '2468' };
  // Sends no applicant id, so device, company and PIN together must identify the person. The
  // company is in lower case here and in upper case when the PIN is set.
  const enter = (quickPin: string, deviceId = 'phone-1') =>
    micro('LoginWithQuickPin', { ...device, deviceId, subscriptionName: 'demo', quickPin });

  // The code is right, but it has not been requested and verified, so the PIN is refused. After
  // `verify` the same request succeeds.
  expect((await micro('SetQuickPin', pin)).code).toBe(0);
  expect(await verify(person)).toBe(1);
  expect((await micro('SetQuickPin', pin)).code).toBe(1);

  await verify(other);
  // `other` has no PIN of its own, so 2468 from `pin` remains, which the first person already uses
  // on this device. If it were accepted, a login could not tell the two apart.
  expect((await micro('SetQuickPin', { ...pin, ...other })).code).toBe(0);
  const own = { quickPin: '1357', confirmQuickPin: '1357' };
  expect((await micro('SetQuickPin', { ...pin, ...other, ...own })).code).toBe(1);
  expect((await enter('1357')).data.obApplicantId).toBe('1002');

  // The PIN is right but the device is not, so it works only where it was set.
  expect((await enter('2468', 'phone-2')).code).toBe(0);
  const { data } = await enter('2468');
  expect((await applicantInfo(data.authToken, data.refreshToken)).json().data.userId).toBe('1001');
  // Five wrong PINs block the device, so the right one, which worked just before, fails as well.
  for (let i = 0; i < 5; i++) await enter('1111');
  expect((await enter('2468')).code).toBe(0);
});

test("an HR user's token expires with the logout", async () => {
  const Token = (await logInEmployer('DEMO', 'E100')).Response.key;
  const read = () =>
    classic('GetApplicantInfo', { SubscriptionName: 'DEMO', ApplicantID: '1002', AuthToken: Token });
  // Shows that the token works before the logout. Otherwise the refusal below would prove nothing.
  expect((await read()).DataList).toHaveLength(1);
  // The logout uses the operation called sign_in. `Method` selects what it does.
  await hr('sign_in', { Method: 'LogOut', Module: 'Authentication', Token });
  expect(await read()).toEqual({ Message: 'Invalid Token' });
});

test('the offer letter is a valid PDF, and its link expires with the logout', async () => {
  const me = await logIn('1002');
  const { DataList } = await classic('GetOfferLetter', { ...me, StageName: 'OnBoarding' });
  // Requests the path alone, because the link is a full address while the test server listens on
  // no port.
  const open = () => app.inject(new URL(DataList[0].OfferLetterURL).pathname);
  // The letter must be fetched before the logout, since the link is dead afterwards.
  const { rawPayload, headers } = await open();
  await classic('LogOutFromOnBoarding', me);
  expect((await open()).statusCode).toBe(404);
  // Latin-1 maps each byte to one character, so the byte positions in the PDF can be used as
  // string positions. UTF-8 would shift them after the first character of several bytes.
  const text = rawPayload.toString('latin1');
  expect(headers).toMatchObject({ 'content-type': 'application/pdf', 'cache-control': 'no-store' });
  expect(text).toContain('Arjun Nair');
  // PDF readers need the correct positions of the table and all objects.
  expect(text.slice(Number(/startxref\n(\d+)/.exec(text)?.[1]))).toMatch(/^xref/);
  // The pattern matches entries that end in "n", for objects in use, and skips object 0, which is
  // always free. The first match is therefore object 1, hence i + 1.
  for (const [, offset, index] of [...text.matchAll(/(\d{10}) 00000 n/g)].map((row, i) => [
    '',
    row[1],
    i + 1,
  ])) {
    expect(text.slice(Number(offset)).startsWith(`${index} 0 obj`)).toBe(true);
  }
});

test('a locked number is masked, and only revealed to users who enter it', async () => {
  const arjun = await logIn('1002');
  const passport = async () =>
    (await classic('GetCandidateIndentityProofsDetails', arjun)).DataList.PASSPORT[0];
  const stored = await passport();
  // The last four characters stay readable and the rest become X.
  expect(stored.Number).toBe('XXXX6093');

  const reveal = (InputValue: string, ID = '1002') =>
    classic('GetLockedFieldValue', {
      ...{ SubscriptionName: 'DEMO', AuthToken: arjun.AuthToken, ID, InputValue },
      ...{ FieldName: 'Number', TableName: 'PASSPORT', ModuleCode: 'onboarding' },
    });
  // Spaces and case do not matter, so "t418 6093" counts as T4186093, and the reply has the stored
  // spelling.
  expect(await reveal('t418 6093')).toEqual({ Code: 1, Value: 'T4186093' });
  // Neither an empty value, the mask itself nor its visible end reveals the number. The last guess
  // has the right form but is a different number.
  for (const guess of ['', 'XXXX6093', '6093', 'R7302518']) expect(await reveal(guess)).toEqual({ Code: 0 });
  // The token belongs to applicant 1002, so asking about 1016 is refused before the number
  // matters.
  expect(await reveal('R7302518', '1016')).toEqual({ Message: 'Invalid Token' });

  // Sends the masked number back together with the record. If the server stored it as it is,
  // XXXX6093 would replace the real number, and the last line would no longer reveal T4186093.
  const update = { ...arjun, ...stored, TransType: 'PASSPORT', IdentityProofId: stored.PassportDetailId };
  await classic('AddUpdateCandidateOtherIndentityDetails', { ...update, PlaceofIssue: 'Mumbai' });
  expect(await passport()).toEqual(stored);
  expect(await reveal('T4186093')).toMatchObject({ Code: 1 });
});

test('files are stored under safe names, and only available to their owner', async () => {
  const me = await logIn('1001');
  const store = async (name: string, content: string, who = me) => {
    const form = new FormData();
    form.append('file', new File([content], name));
    // The upload expects the company as TokenValue, while applicant and token keep their names.
    // All three go into the query, because the body is the form.
    const { SubscriptionName: TokenValue, ...session } = who;
    // Never sent: it turns the form into bytes and provides the content type with the matching
    // boundary.
    const request = new Request('http://localhost', { method: 'POST', body: form });
    const reply = await app.inject({
      method: 'POST',
      url: `${urlOf('FileHandler')}?${new URLSearchParams({ TokenValue, ...session })}`,
      payload: Buffer.from(await request.arrayBuffer()),
      headers: { 'content-type': request.headers.get('content-type') ?? '' },
    });
    return reply.body;
  };
  const preview = async (fileName: string, who = me) => {
    const query = new URLSearchParams({ documentId: '1', stageName: 'OnBoarding', fileName });
    const headers = { authorization: `Bearer ${await bearerOf(who)}` };
    const url = `${urlOf('PreviewCheckListDocumentDetails')}?${query}`;
    return (await app.inject({ url, headers })).json();
  };

  // The folders are dropped and the comma becomes an underscore, while letters of other scripts
  // stay.
  expect(await store('../../etc/डिग्री, final.pdf', 'one')).toBe('डिग्री_ final.pdf');
  // Becomes the same name as the first file, so it gets the suffix _2 instead of overwriting it.
  expect(await store('डिग्री, final.pdf', 'two')).toBe('डिग्री_ final_2.pdf');
  expect(await store('page.html', '<b>')).toBe('Invalid file type');
  expect(await store('empty.pdf', '')).toBe('File Uploaded Failed');
  // 10 * 2 ** 20 + 1 is 10,485,761 bytes, one more than 10 MiB.
  expect(await store('large.pdf', 'x'.repeat(10 * 2 ** 20 + 1))).toBe('File Uploaded Failed');
  // Uses the own token with the id of another candidate.
  expect(await store('other.pdf', 'x', { ...me, ApplicantID: '1002' })).toBe('Invalid Token');

  const UploadedDocument = 'डिग्री_ final_2.pdf';
  const document = { CheckListDocumentID: '1', UploadedDocument, Remarks: '', DocumentStatus: 'Submitted' };
  // Links the uploaded file to a document of the checklist, which the preview then looks up by id
  // and file name.
  await classic('UploadChecklistDocument', { ...me, ...document });
  const { data } = await preview(UploadedDocument);
  const { body, headers } = await app.inject(new URL(data.fileDownloadURL).pathname);
  // The content "two" shows that the link leads to the second upload and not to the first one of
  // nearly the same name.
  expect([body, headers['content-type']]).toEqual(['two', 'application/pdf']);
  // Another candidate who asks for the same document and file name gets empty data, not a link.
  expect((await preview(UploadedDocument, await logIn('1002'))).data).toEqual({});
});

test("HR's requests must contain the company and employee codes", async () => {
  const { Response } = await logInEmployer('DEMO', 'E100');
  const read = (fields: object) => classic('GetApplicantInfo', { AuthToken: Response.key, ...fields });
  // HR's token is valid here, so the empty field alone causes the refusal. The next line leaves
  // out the company instead.
  expect((await read({ SubscriptionName: 'DEMO', ApplicantID: '' })).Message).toBe('Invalid Token');
  expect((await read({ SubscriptionName: '', ApplicantID: '1001' })).Message).toBe('Invalid Token');
});

test('fixed and configurable forms use the same nominations', async () => {
  const me = await logIn('1002');
  const headers = { authorization: `Bearer ${await bearerOf(me)}` };
  const nominees = async () => {
    const query = new URLSearchParams({ nominationTypeId: '5', obApplicantId: me.ApplicantID });
    const reply = await app.inject({ url: `${urlOf('CandidateNominationDetailsById')}?${query}`, headers });
    return reply.json().data.nominationDetails;
  };
  // The fixed form sends ids and shares as strings, and an id of '0' for a new nomination. The
  // configurable form returns the same values as numbers, 801 and 60.
  const fixed = { NominationID: '0', FamilyID: '801', GratuityShare: '60', GuardianName: '', IsMinor: false };
  await classic('AddUpdateCandidateNominationDetails', { ...me, ...fixed });
  const [known] = await nominees();
  expect(known).toMatchObject({ familyId: 801, share: 60 });

  // Starts from the nomination just read, so that its id is included and the existing entry is
  // changed rather than another added.
  const change = { ...known, familyRelationId: 1, share: 70, isActive: true };
  const plan = { nominationTypeId: 5, obApplicantId: me.ApplicantID, nominationDetails: [change] };
  await post(urlOf('SaveCandidateNominationDetails'), plan, headers);
  const { DataList } = await classic('GetCandidateNominationDetails', me);
  // An array in toMatchObject must also have the same length, so this shows a single nomination
  // with 70 instead of a second one next to 60.
  expect(DataList.GRATUITY).toMatchObject([{ FamilyMemberName: 'Gopal Nair', Share: '70' }]);
});
