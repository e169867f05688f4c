import type { IncomingMessage, ServerResponse } from 'node:http';
import { schemaAt } from './contract.ts';
import type { DemoState, Push } from './state.ts';

const check = schemaAt(
  'platform-social.yaml',
  ...['webhooks', 'pushMessage', 'post', 'requestBody', 'content', 'application/json', 'schema'],
);

/** It goes out with the answer to the request that caused it. */
export function sendPush({ pushes }: DemoState, push: Omit<Push, 'id'>): void {
  if (!check(push.data)) throw new Error(`A wrong push: ${JSON.stringify(check.errors)}`);
  pushes.push({ ...push, id: pushes.length + 1 });
}

const PATH = '/demo/push';
const CORS = { 'access-control-allow-origin': '*', 'cache-control': 'no-store' };

/**
 * Plays the push service for browsers. `/demo/push` is a stream of all that is sent from now on:
 * each page picks what is for its member and its events. `/demo/push/1` is the first message.
 */
export function openPushService() {
  const pages = new Set<ServerResponse>();
  let delivered = 0;
  return {
    /** Answers whether the request was meant for the push service. */
    answer({ pushes }: DemoState, { url = '', method }: IncomingMessage, response: ServerResponse) {
      if (method !== 'GET' || !url.startsWith(PATH)) return false;
      if (url === PATH) {
        response.writeHead(200, { ...CORS, 'content-type': 'text/event-stream' }).write(':\n\n');
        pages.add(response);
        response.on('close', () => pages.delete(response));
      } else {
        const push = pushes.find(({ id }) => url === `${PATH}/${id}`);
        response
          .writeHead(push ? 200 : 404, { ...CORS, 'content-type': 'application/json' })
          .end(JSON.stringify(push ?? {}));
      }
      return true;
    },
    deliver({ pushes }: DemoState) {
      if (pushes.length < delivered) delivered = 0;
      for (const push of pushes.slice(delivered))
        for (const page of pages) page.write(`data: ${JSON.stringify(push)}\n\n`);
      delivered = pushes.length;
    },
  };
}
