/**
 * What the servers can be told to do wrong. `how` left out: only the delay applies.
 *
 * Those of the second group change the body of a GET; a HEAD before it stays truthful.
 */
export type How =
  | 'status'
  | 'cutConnection'
  | 'htmlRedirect'
  | 'textRedirect'
  | 'newerRelease'
  /** Does what was asked, and cuts the connection instead of answering. */
  | 'loseAnswer'
  /** Doesn't tell the length, as servers that compress on the way. */
  | 'noLength'
  // --- on the body of a GET
  | 'stall'
  | 'cutStream'
  | 'cutLastLine'
  | 'shortFile'
  | 'wrongLength'
  | 'unknownClass'
  | 'wrongType';

export type Rule = {
  /** Part of the address, query included; a RegExp from tests, a text over HTTP. */
  path: string | RegExp;
  method?: string;
  how?: How;
  /** For `how` "status"; 500 when left out. */
  status?: number;
  /** Body for `how` "status": an object goes out as JSON, a text as HTML. */
  body?: unknown;
  /** Milliseconds before anything is answered. */
  delay?: number;
  /** Milliseconds for which the finished answer is on its way. */
  late?: number;
  /** How often the rule applies before it is spent; always when left out. */
  times?: number;
};

const ON_BODIES: How[] = [
  'stall',
  'cutStream',
  'cutLastLine',
  'shortFile',
  'wrongLength',
  'unknownClass',
  'wrongType',
];

function applies(rule: Rule, method: string, url: string): boolean {
  if (rule.times === 0) return false;
  if (rule.method ? rule.method.toUpperCase() !== method : method === 'OPTIONS') return false;
  if (rule.how && ON_BODIES.includes(rule.how) && method !== 'GET') return false;
  return typeof rule.path === 'string' ? url.includes(rule.path) : rule.path.test(url);
}

/** The first rule for a request; one with a limit is used up by this. */
export function takeRule(rules: Rule[], method: string, url: string): Rule | undefined {
  const rule = rules.find((entry) => applies(entry, method, url));
  if (rule?.times !== undefined) rule.times -= 1;
  return rule;
}

const line = (record: object) => `${JSON.stringify(record)}\n`;

/** The body that goes out in place of the right one, for rules that change a change file. */
export function spoil(how: How | undefined, body: Buffer): Buffer {
  const half = body.subarray(0, Math.floor(body.length / 2));
  switch (how) {
    case 'cutLastLine':
      return body.subarray(0, Math.max(1, body.length - 20));
    case 'shortFile':
      return half.subarray(0, half.lastIndexOf(10) + 1);
    case 'unknownClass': {
      const extra = {
        _id: 'unknown-1',
        op: 'create',
        objectClass: 'Hologram',
        data: { name: 'New' },
      };
      return Buffer.concat([Buffer.from(line(extra)), body]);
    }
    case 'wrongType': {
      const data = { name: { text: 'not a text' }, start: 12, locations: 'none', params: {} };
      const extra = { _id: 'wrong-1', op: 'create', objectClass: 'Timeslot', data };
      return Buffer.concat([body, Buffer.from(line(extra))]);
    }
    default:
      return body;
  }
}
