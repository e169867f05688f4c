/*
 * Reads the API descriptions once, when the module loads, and turns them into a flat list of
 * operations with a path pattern and ready validators. The documents are registered with ajv
 * first, and each check then refers to its schema by file and place instead of holding a copy.
 * References to shared parts are followed before a check is made. The sort at the end keeps the
 * order of the files among paths with equally many parameters, so whoever searches the list from
 * the front meets the fixed ones first.
 */
import { readFileSync } from 'node:fs';
import { Ajv2020, type ValidateFunction } from 'ajv/dist/2020.js';
import formats from 'ajv-formats';
import { parse } from 'yaml';

export type Parameter = {
  name: string;
  in: 'path' | 'query' | 'header';
  required?: boolean;
  check: ValidateFunction;
};

export type Operation = {
  id: string;
  method: string;
  pattern: RegExp;
  /**
   * In the order of the pattern's capture groups, so that name n belongs to group n + 1 of a
   * match.
   */
  pathNames: string[];
  parameters: Parameter[];
  /** Names of the accepted sign-ins; an empty text means that none is needed. */
  security: string[];
  body?: { check: ValidateFunction; required: boolean };
  /**
   * Keyed by the status as text, such as "200"; `headers` holds just the names of the required
   * ones.
   */
  answers: Map<string, { headers: string[]; json?: ValidateFunction }>;
};

type Node = Record<string, any>;

const FILES = ['configurator.yaml', 'platform-account.yaml', 'platform-social.yaml'];
const METHODS = ['get', 'head', 'post', 'put', 'patch', 'delete'];
const address = (file: string) => `contract:/${file}`;
const folder = new URL('./contracts/', import.meta.url);
const read = (file: string) => readFileSync(new URL(file, folder), 'utf8');

/**
 * Whole API documents are registered, not bare schemas, so ajv must neither refuse keywords it
 * doesn't know nor check them against the JSON Schema rules.
 */
export const ajv = new Ajv2020({ strict: false, validateSchema: false });
formats.default(ajv);

const documents = new Map<string, Node>(FILES.map((file) => [file, parse(read(file)) as Node]));
export const liveChannel = JSON.parse(read('live-channel.json')) as Node;
// The `$id` is the base for every `$ref` in the document. It must equal what schemaAt puts before
// the "#", or compiling fails.
for (const [file, document] of documents) ajv.addSchema({ ...document, $id: address(file) });
ajv.addSchema({ ...liveChannel, $id: address('live-channel.json') });

/** A validator for the schema at a place in one of the contract files, made when first used. */
export function schemaAt(file: string, ...place: (string | number)[]): ValidateFunction {
  // "~" must be escaped before "/", or the "~" of a fresh "~1" would be escaped again. The key
  // "/events/{id}" becomes "~1events~1%7Bid%7D".
  const pointer = place.map((key) =>
    encodeURIComponent(String(key).replaceAll('~', '~0').replaceAll('/', '~1')),
  );
  let made: ValidateFunction | undefined;
  const check = (value: unknown) => {
    made ??= ajv.compile({ $ref: `${address(file)}#/${pointer.join('/')}` });
    const valid = made(value);
    // Callers hold the wrapper, not the compiled function, so the errors are handed over after
    // each call. The next call replaces them: read them at once.
    check.errors = made.errors;
    return valid;
  };
  check.errors = undefined as ValidateFunction['errors'];
  return check as unknown as ValidateFunction;
}

/** Follows a `$ref` within its file; answers the node and where it stands. */
function resolve(file: string, node: Node, place: (string | number)[]) {
  if (typeof node.$ref !== 'string') return { node, place };
  // Drops the leading "#/": "#/components/parameters/Id" becomes the three keys to walk down from
  // the document's root. One step only: a target that is itself a reference isn't followed.
  const target = node.$ref.slice(2).split('/');
  const found = target.reduce((value: Node, key: string) => value[key], documents.get(file)!);
  return { node: found, place: target };
}

function readParameters(file: string, holder: Node, place: (string | number)[]): Parameter[] {
  return (holder.parameters ?? []).map((entry: Node, index: number) => {
    const found = resolve(file, entry, [...place, 'parameters', index]);
    // Built from the place that resolve answers, since a pointer can't lead through a `$ref`.
    const check = schemaAt(file, ...found.place, 'schema');
    return { name: found.node.name, in: found.node.in, required: found.node.required, check };
  });
}

function readAnswers(file: string, responses: Node, place: (string | number)[]) {
  const answers: Operation['answers'] = new Map();
  for (const status of Object.keys(responses)) {
    const found = resolve(file, responses[status], [...place, 'responses', status]);
    const headers = Object.entries<Node>(found.node.headers ?? {});
    const json = found.node.content?.['application/json']?.schema
      ? schemaAt(file, ...found.place, 'content', 'application/json', 'schema')
      : undefined;
    answers.set(status, { headers: headers.filter(([, h]) => h.required).map(([n]) => n), json });
  }
  return answers;
}

function readBody(file: string, operation: Node, place: (string | number)[]) {
  if (!operation.requestBody) return undefined;
  const found = resolve(file, operation.requestBody, [...place, 'requestBody']);
  // No check is made for a body that isn't JSON; the operation then looks as if it had none.
  if (!found.node.content['application/json']) return undefined;
  const check = schemaAt(file, ...found.place, 'content', 'application/json', 'schema');
  return { check, required: found.node.required === true };
}

function readPath(file: string, path: string, item: Node, usual: Node[]): Operation[] {
  // "/events/{id}/news" gives the names ["id"] and a pattern that matches "/events/7/news" but not
  // "/events/7/8/news", as a parameter never spans a slash.
  const pathNames = [...path.matchAll(/\{(\w+)\}/g)].map((match) => match[1]);
  const pattern = new RegExp(`^${path.replace(/\{\w+\}/g, '([^/]+)')}$`);
  const shared = readParameters(file, item, ['paths', path]);
  return METHODS.filter((method) => item[method]).map((method) => {
    const operation = item[method] as Node;
    const place = ['paths', path, method];
    // An operation's own list replaces the document's, even when it is empty.
    const security = (operation.security ?? usual) as Node[];
    return {
      id: operation.operationId,
      method: method.toUpperCase(),
      pattern,
      pathNames,
      parameters: [...shared, ...readParameters(file, operation, place)],
      security: security.map((way) => Object.keys(way)[0] ?? ''),
      body: readBody(file, operation, place),
      answers: readAnswers(file, operation.responses, place),
    };
  });
}

/** Fixed paths come before those with a parameter in the same place. */
export const operations: Operation[] = [...documents]
  .flatMap(([file, document]) =>
    Object.entries<Node>(document.paths).flatMap(([path, item]) =>
      readPath(file, path, item, document.security ?? []),
    ),
  )
  .sort((a, b) => a.pathNames.length - b.pathNames.length);
