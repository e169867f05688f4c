/*
 * Matches a request to an operation and returns its parsed parts, or a refusal from the first
 * check that fails. The checks run in the order address, method, body, parameters, sign-in, so a
 * bad parameter gives 400 even to someone who is not signed in. Sign-in has to follow the body,
 * because an installation is compared with the one that the body names. It also leaves the user on
 * `asked`.
 */
import { problem, type Answer, type Asked } from './answer.ts';
import { mix } from './content/random.ts';
import { operations, type Operation, type Parameter } from './contract.ts';
import type { DemoState } from './state.ts';

export type Incoming = {
  method: string;
  url: URL;
  headers: Record<string, string | undefined>;
  bytes: Buffer;
};

export type Checked = { operation: Operation; asked: Asked } | { refusal: Answer };

const refuse = (status: number, message: string, headers?: Record<string, string>): Checked => ({
  refusal: { ...problem(status, message), headers },
});

const inWords = ({ errors }: Operation['parameters'][number]['check']) =>
  (errors ?? []).map((error) => `${error.instancePath || 'it'} ${error.message}`).join(', ');

/** Values in addresses and headers are text; schemas may ask for a number, or for "true". */
function fits({ check }: Parameter, value: string): boolean {
  // "12" becomes 12 and "true" becomes true; other text, "false" included, stays as it is. The
  // conversion serves this check alone, and `asked` keeps the text.
  const meant = /^-?\d+$/.test(value) ? Number(value) : value === 'true' || value;
  return check(value) || check(meant) === true;
}

function findParameterFault(
  operation: Operation,
  asked: Asked,
  { society }: DemoState,
): string | undefined {
  const values = { path: asked.path, query: asked.query, header: asked.headers };
  for (const parameter of operation.parameters) {
    const value = values[parameter.in][parameter.name];
    if (value === undefined && parameter.required)
      return `${parameter.in} ${parameter.name} is missing`;
    if (value !== undefined && !fits(parameter, value)) {
      return `${parameter.in} ${parameter.name}: ${inWords(parameter.check)}`;
    }
  }
  // Checked whether or not the operation declares this header; a missing or empty one passes.
  const named = asked.headers['x-society-id'];
  if (named && named !== society.id) return 'header x-society-id names another society';
  return undefined;
}

/** Follows from the id, so that devices are known again after a restart of this server. */
export const secretOf = (installation: string) => `s3-${mix(...Buffer.from(installation))}`;

/**
 * Expects `Basic` and the base64 of `id:secret`, where the id is the one in the body and the
 * secret is what `secretOf` derives from it. A missing header gives an empty scheme and fails.
 */
function holdsInstallation({ headers, body }: Asked): boolean {
  const [scheme, code = ''] = (headers.authorization ?? '').split(' ');
  const [id, secret] = Buffer.from(code, 'base64').toString('latin1').split(':');
  const named = body._id ?? body.installation;
  return scheme === 'Basic' && id === named && secret === secretOf(id);
}

/** Sets the user; answers whether one of the operation's sign-ins holds. */
function isAllowed({ security }: Operation, asked: Asked, state: DemoState): boolean {
  const userId = state.tokens[asked.headers['x-access-token'] ?? ''];
  const user = state.accounts.find(({ id }) => id === userId);
  // Returns before `asked.user` is set, so an operation without sign-ins gets no user even when a
  // token was sent.
  if (security.length === 0) return true;
  asked.user = user;
  // One way that holds is enough. `userToken` needs a confirmed account, an empty name lets anyone
  // in, and other names accept a known user, confirmed or not.
  return security.some((way) => {
    if (way === 'installation') return holdsInstallation(asked);
    if (way === 'userToken') return user?.confirmed === true;
    return way === '' || user !== undefined;
  });
}

function readBody(operation: Operation, { headers, bytes }: Incoming): { body: unknown } | Checked {
  if (!operation.body) return { body: {} };
  const text = bytes.toString('utf8');
  // An optional body left out becomes `{}`, so that later code can look up fields in it.
  if (!text) return operation.body.required ? refuse(400, 'The body is missing') : { body: {} };
  if (!headers['content-type']?.startsWith('application/json')) {
    return refuse(415, 'The body must be application/json');
  }
  try {
    const body = JSON.parse(text) as unknown;
    const { check } = operation.body;
    return check(body) ? { body } : refuse(400, `The body is wrong: ${inWords(check)}`);
  } catch {
    return refuse(400, 'The body is no JSON');
  }
}

/** Finds the operation that a request asks for, or the refusal that the real servers would give. */
export function checkRequest(incoming: Incoming, server: string, state: DemoState): Checked {
  const { method, url, headers, bytes } = incoming;
  const here = operations.filter(({ pattern }) => pattern.test(url.pathname));
  if (here.length === 0) return refuse(404, 'Nothing stands at this address');
  // The address is matched before the method, so that a known address with another method gives
  // 405 and the list of methods it does take.
  const operation = here.find((candidate) => candidate.method === method);
  if (!operation)
    return refuse(405, 'Wrong method', { allow: here.map((one) => one.method).join(', ') });

  // The pattern's groups must stand in the order of `pathNames`, since names and values are joined
  // by position.
  const values = operation.pattern.exec(url.pathname)!.slice(1).map(decodeURIComponent);
  const path = Object.fromEntries(operation.pathNames.map((name, index) => [name, values[index]]));
  const read = readBody(operation, incoming);
  if (!('body' in read)) return read;
  const query = Object.fromEntries(url.searchParams);
  const body = read.body as Asked['body'];
  const asked: Asked = { path, query, headers, server, body, bytes };

  const fault = findParameterFault(operation, asked, state);
  if (fault) return refuse(400, fault);
  if (!isAllowed(operation, asked, state)) return refuse(401, 'Sign in again');
  return { operation, asked };
}
