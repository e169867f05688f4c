/*
 * Takes a request of the app through to its answer: notes it in demo.requests, reads its body,
 * looks for a misbehaviour rule, and lets the operation's handler answer once checkRequest has let
 * it through. The noted object is pushed first and filled in on the way, so its body, refusal and
 * status appear later than its path. A rule can cut or delay the request, stand in for the
 * handler, or spoil the bytes while they are sent. An answer made up by a rule skips the request
 * check, the handler and the answer check.
 */
import { setTimeout as wait } from 'node:timers/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { json, type Answer } from './answer.ts';
import { handlers } from './answers/handlers.ts';
import { checkRequest } from './checkRequest.ts';
import type { Operation } from './contract.ts';
import { spoil, takeRule, type Rule } from './misbehaviour.ts';
import type { Demo, Seen } from './demo.ts';

/** All that the app sends; a header that isn't listed fails in the browser, as it would outside. */
const CORS = {
  'access-control-allow-origin': '*',
  'access-control-allow-methods': 'GET, HEAD, POST, PUT, PATCH, DELETE',
  'access-control-allow-headers':
    'accept, authorization, content-type, x-access-token, x-api-version, x-society-id',
  'access-control-max-age': '600',
};

export async function readBytes(request: IncomingMessage): Promise<Buffer> {
  const parts: Buffer[] = [];
  for await (const part of request) parts.push(part as Buffer);
  return Buffer.concat(parts);
}

export const readText = async (request: IncomingMessage) =>
  (await readBytes(request)).toString('utf8');

function parse(text: string): unknown {
  try {
    return text ? JSON.parse(text) : undefined;
  } catch {
    return text;
  }
}

/** A mistake of this server must not pass for an answer of the real one. */
function assertAnswer({ id, answers }: Operation, answer: Answer): void {
  // The most exact entry of the contract wins: a 404 is looked up as 404, then as 4XX, then as
  // default.
  const range = `${String(answer.status)[0]}XX`;
  const expected =
    answers.get(String(answer.status)) ?? answers.get(range) ?? answers.get('default');
  if (!expected) throw new Error(`${id} must not answer ${answer.status}`);
  if (expected.json && answer.json !== undefined && !expected.json(answer.json)) {
    throw new Error(`${id} answers wrongly: ${JSON.stringify(expected.json.errors)}`);
  }
}

async function findAnswer(demo: Demo, request: IncomingMessage, seen: Seen, bytes: Buffer) {
  const server = `http://${request.headers.host}`;
  const url = new URL(seen.path, server);
  const checked = checkRequest({ ...seen, url, bytes }, server, demo.state);
  if ('refusal' in checked) {
    seen.refusal = (checked.refusal.json as { message: string }).message;
    return checked.refusal;
  }
  const { operation, asked } = checked;
  const handler = handlers[operation.id];
  if (!handler) return json({ message: `The demo doesn't play ${operation.id} yet` }, 501);
  const answer = await handler(asked, demo.state);
  assertAnswer(operation, answer);
  return answer;
}

/** Sends the answer, with what a rule does to its body. */
function send(response: ServerResponse, answer: Answer, rule: Rule | undefined, isHead: boolean) {
  const isJson = answer.json !== undefined;
  const right = answer.content?.bytes ?? Buffer.from(isJson ? JSON.stringify(answer.json) : '');
  const body = spoil(rule?.how, right);
  const type = isJson ? 'application/json; charset=utf-8' : answer.content?.type;
  // wrongLength promises 1000 bytes more than the body has; the connection is then closed after
  // the whole body, so the client finds it too short.
  const length = rule?.how === 'wrongLength' ? body.length + 1000 : body.length;
  const hasLength = answer.status !== 204 && rule?.how !== 'noLength';
  response.writeHead(answer.status, {
    ...CORS,
    ...(type && { 'content-type': type }),
    ...(hasLength && { 'content-length': length }),
    ...answer.headers,
  });
  if (isHead) return response.end();
  // The response is never ended here, so a client gets half the body and waits until it gives up.
  if (rule?.how === 'stall') return response.write(body.subarray(0, body.length / 2));
  if (rule?.how === 'cutStream' || rule?.how === 'wrongLength') {
    const part = rule.how === 'cutStream' ? body.subarray(0, body.length / 2) : body;
    // Closing waits for the callback of write, so the part is handed over before the connection
    // goes.
    return response.write(part, () => response.destroy());
  }
  return response.end(body);
}

/**
 * Undefined leaves the answer to the handler. With 'status', a string goes out as HTML and
 * anything else as JSON, and 500 is the status if the rule names none.
 */
function ruledAnswer({ how, status = 500, body }: Rule): Answer | undefined {
  const html = (text: string) => ({ type: 'text/html', bytes: Buffer.from(text) });
  if (how === 'htmlRedirect') return { status: 302, headers: { location: '/demo/portal' } };
  if (how === 'textRedirect') return { status: 302, headers: { location: '/demo/closedPortal' } };
  if (how !== 'status') return undefined;
  return typeof body === 'string' ? { status, content: html(body) } : { status, json: body };
}

export async function answerRequest(
  demo: Demo,
  rules: Rule[],
  request: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  const { method = 'GET', url: path = '/' } = request;
  if (method === 'OPTIONS') return void response.writeHead(204, CORS).end();
  const headers = request.headers as Seen['headers'];
  const seen: Seen = { method, path, headers, status: 0 };
  demo.requests.push(seen);
  const bytes = await readBytes(request);
  const isText = !headers['content-type']?.startsWith('image/');
  seen.body = isText ? parse(bytes.toString('utf8')) : `${bytes.length} bytes`;

  const rule = takeRule(rules, method, path);
  // The check after the delay compares this object by identity, so it must be read before the
  // wait.
  const { state } = demo;
  if (rule?.delay) await wait(rule.delay);
  // What an earlier test has asked for must not change the next one's servers.
  if (state !== demo.state) return void response.destroy();
  if (rule?.how === 'cutConnection') return void response.destroy();
  if (rule?.how === 'newerRelease') {
    for (const event of demo.state.events) if (path.includes(event.id)) event.latest++;
  }
  const answer = (rule && ruledAnswer(rule)) ?? (await findAnswer(demo, request, seen, bytes));
  // Unless the rule made up the answer, the handler has run by now: with late or loseAnswer its
  // changes to the state stand, although the client hears of them late or never. A lost answer
  // leaves the noted status at 0.
  if (rule?.late) await wait(rule.late);
  if (rule?.how === 'loseAnswer') return void response.destroy();
  seen.status = answer.status;
  send(response, answer, rule, method === 'HEAD');
}
