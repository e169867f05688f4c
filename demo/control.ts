/*
 * Lets another process look into the running demo and change it over plain HTTP. A request is
 * matched by method and address against a table of commands, its JSON body is handed to the
 * command, and the result goes back as JSON. Two addresses are answered before the table, in the
 * manner of a Wi-Fi portal. The caller learns from the boolean whether it still has to answer the
 * request itself.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { notify } from './answers/notifications.ts';
import type { Rule } from './misbehaviour.ts';
import { sendPush } from './pushes.ts';
import { EVENT_IDS } from './society/events.ts';
import { publishNews, type News } from './society/publishNews.ts';
import { changeSession } from './society/changeSession.ts';
import { roomIds } from './society/virtualSessions.ts';
import type { Push } from './state.ts';
import type { Demo } from './demo.ts';

type Body = Record<string, unknown>;

/** What befalls the chat's connections. */
function changeChat({ chat }: Demo, { isDown, silent, hears, userId, stanza }: Body) {
  // The type is tested, not the truth, because false has a meaning of its own; a body without
  // `isDown` leaves that setting alone.
  if (typeof isDown === 'boolean') chat.setDown(isDown);
  if (silent) chat.goSilent(Number(silent), !!hears);
  if (stanza) chat.send(Number(userId), String(stanza));
}

/** What browser tests, which run in another process, ask of the server under "/demo/". */
const COMMANDS: Record<string, (demo: Demo, body: Body) => unknown> = {
  'GET /demo/requests': ({ requests }) => requests,
  'GET /demo/state': ({ state }) => state,
  'GET /demo/rooms': ({ state }) =>
    roomIds(state.events.find(({ id }) => id === EVENT_IDS.workshop)!),
  'POST /demo/misbehave': (demo, rule) => demo.misbehave(rule as Rule),
  'POST /demo/has': (demo, parts) => demo.has(parts),
  'POST /demo/release': (demo, { event }) => ({ rev: demo.release(String(event)) }),
  'POST /demo/emit': ({ live }, { name, payload }) => live.emit(String(name), payload),
  'POST /demo/session': (demo, { id, ...changes }) => changeSession(demo, String(id), changes),
  'POST /demo/news': ({ state }, news) => publishNews(state, news as News),
  'POST /demo/push': ({ state }, push) => sendPush(state, push as Omit<Push, 'id'>),
  'POST /demo/notify': ({ state }, { user, ...entry }) =>
    notify(state, Number(user), entry as { type: string; title: string }),
  'GET /demo/live': ({ live }) => live.received,
  'GET /demo/chat': ({ chat }) => chat.received,
  'POST /demo/chat': changeChat,
  'POST /demo/video': ({ video }) => video.cutConnections(),
  'POST /demo/expire': ({ state }) => void (state.tokens = {}),
  'POST /demo/reset': (demo) => demo.reset(),
};

const PORTAL = '<!doctype html><title>Welcome to our Wi-Fi</title><h1>Please accept our terms</h1>';

async function readBody(request: IncomingMessage): Promise<Body> {
  let text = '';
  for await (const part of request) text += part;
  // An empty body becomes an empty object, so that commands can take fields out of it without a
  // test.
  return text ? (JSON.parse(text) as Body) : {};
}

/** Answers whether the request was meant for the demo itself. */
export async function answerControl(
  demo: Demo,
  request: IncomingMessage,
  response: ServerResponse,
) {
  const cors = { 'access-control-allow-origin': '*', 'access-control-allow-headers': '*' };
  // Compared by address alone: any method gets the page, with status 200, although it is HTML and
  // not what an app expects.
  if (request.url === '/demo/portal') {
    response.writeHead(200, { ...cors, 'content-type': 'text/html' }).end(PORTAL);
    return true;
  }
  if (request.url === '/demo/closedPortal') {
    response
      .writeHead(401, { ...cors, 'content-type': 'text/plain' })
      .end('Enter your room number');
    return true;
  }
  // The address must match to the letter: "GET /demo/state?x=1" finds no command and is left to
  // the caller.
  const command = COMMANDS[`${request.method} ${request.url}`];
  if (!command) return false;
  try {
    // Commands may answer nothing, as the one that expires tokens does; `{}` keeps the reply valid
    // JSON. Waiting here also brings a failed promise to the catch below.
    const answer = (await command(demo, await readBody(request))) ?? {};
    response
      .writeHead(200, { ...cors, 'content-type': 'application/json' })
      .end(JSON.stringify(answer));
  } catch (error) {
    // Reached by a body that isn't JSON and by a command that throws, such as emitting an event
    // that breaks the contract.
    response.writeHead(400, cors).end(String(error));
  }
  return true;
}
