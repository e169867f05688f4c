/*
 * Puts the society's web answers, push service, live channel, chat and video behind one HTTP
 * server. A request passes along a chain of answerers until one takes it; then whatever it queued
 * in the state goes out to devices. All parts share one `demo` object and look up `demo.state` at
 * the moment of use, because a reset swaps the state. Run directly, the module takes its options
 * from the command line and a customer's configuration.
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { pathToFileURL } from 'node:url';
import { parseArgs } from 'node:util';
import { answerBackstage } from './backstage/backstage.ts';
import { openChat } from './chat/openChat.ts';
import { relayChat } from './chat/prosody/relayChat.ts';
import { startProsody, type Prosody } from './chat/prosody/startProsody.ts';
import { answerControl } from './control.ts';
import { openLiveChannel, type LostSeat } from './liveChannel.ts';
import type { Rule } from './misbehaviour.ts';
import { openPushService } from './pushes.ts';
import { answerOrganisation } from './organisationLogin.ts';
import { answerRequest } from './requests.ts';
import { freeSeat } from './society/seats.ts';
import { readOwnEvent } from './society/ownEvent.ts';
import { societyOf } from './society/society.ts';
import { sendFile } from './sendFile.ts';
import { sendPageScript } from './sendPageScript.ts';
import { openVideoChannels } from './videoChannels.ts';
import { readCustomer } from '../scripts/customers/readCustomer.mjs';
import { createState, type Start } from './createState.ts';
import type { Demo } from './demo.ts';

/**
 * With port 0 the system picks a free one, so the number is read back from the server. An error
 * before listening, such as a port in use, rejects.
 */
async function listen(server: ReturnType<typeof createServer>, port: number) {
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject).listen(port, resolve);
  });
  return (server.address() as AddressInfo).port;
}

type Options = Omit<Start, 'readElsewhere'> & {
  port?: number;
  /** Where the web app is: e-mails link to it. */
  app?: string;
  /** Takes the place of the society's own chat server. */
  prosody?: Prosody;
};

/** Starts the society's servers on one port; a free one when none is given. */
export async function startDemo({
  port: wanted = 0,
  app = 'http://localhost:3000',
  prosody,
  ...options
}: Options = {}): Promise<Demo> {
  const start = { ...options, readElsewhere: prosody?.readArchive };
  const rules: Rule[] = [];
  const pushService = openPushService();
  // Order matters: the first answerer to return true ends the chain, and answerRequest gets the
  // rest. `demo` is declared further down, which works because this runs only when a request comes
  // in.
  const handle = async (request: IncomingMessage, response: ServerResponse) => {
    if (await answerBackstage(demo, app, request, response)) return;
    if (pushService.answer(demo.state, request, response)) return;
    if (await answerOrganisation(demo, request, response)) return;
    if (await answerControl(demo, request, response)) return;
    if (await sendPageScript(request, response)) return;
    if (await sendFile(request, response)) return;
    await answerRequest(demo, rules, request, response);
  };
  // splice(0) empties each queue while handing over its items, so a bell or message is emitted
  // once although this runs after every request.
  const tellDevices = () => {
    pushService.deliver(demo.state);
    for (const id of demo.state.bells.splice(0)) live.emit(`refreshNotifications_${id}`);
    for (const message of demo.state.liveMessages.splice(0)) live.emit(...message);
  };
  const server = createServer((request, response) => {
    const failed = (error: unknown) => {
      console.error(error);
      response.destroy();
    };
    // A failed request is logged and its connection cut, but devices are still told: the state may
    // have changed before the error.
    void handle(request, response).catch(failed).then(tellDevices);
  });
  // Whoever stalls for longer than that, as tests do on busy machines, would ask into a closed connection.
  server.keepAliveTimeout = 0;
  // A lost seat is kept for seatPatience milliseconds and then freed, unless isBack() is true by
  // then. With `ref: false` a pending wait does not keep the process alive.
  const freeLater: LostSeat = (seat, isBack) => {
    const free = () => isBack() || freeSeat(demo, seat);
    void wait(demo.state.seatPatience, undefined, { ref: false }).then(free);
  };
  // The state is passed as a function, here and below, since `demo` does not exist yet; calling it
  // during setup would throw.
  const live = openLiveChannel(server, () => demo.state, freeLater);
  const chat = prosody ? relayChat(server, prosody.service) : openChat(server, () => demo.state);
  const video = openVideoChannels(server, () => demo.state);
  const port = await listen(server, wanted);

  const demo: Demo = {
    url: `http://localhost:${port}`,
    port,
    state: createState(start),
    has: (parts) => void Object.assign(demo.state, parts),
    // Puts a copy in front, so the newest rule comes first and the caller's object stays separate.
    misbehave: (rule) => void rules.unshift({ ...rule }),
    release(eventId) {
      const event = demo.state.events.find(({ id }) => id === eventId);
      if (!event) throw new Error(`No event ${eventId}`);
      return ++event.latest;
    },
    requests: [],
    live,
    chat,
    video,
    // Lists are emptied in place, so whoever holds one of these arrays sees it empty too. The
    // state is built anew from the options given at the start.
    async reset() {
      rules.length = 0;
      demo.requests.length = 0;
      chat.received.length = 0;
      live.received.length = 0;
      chat.setDown(false);
      video.cutConnections();
      demo.state = createState(start);
      await prosody?.reset();
    },
    async close() {
      chat.close();
      video.close();
      // Closing is begun here but awaited only after the remaining connections are cut; awaiting
      // it at once would leave them open until it finished.
      const closed = live.close();
      server.closeAllConnections();
      await Promise.all([closed, prosody?.close()]);
    },
  };
  return demo;
}

// True only when node was started with this very file, so importing startDemo starts nothing.
if (process.argv[1] && import.meta.url === pathToFileURL(process.argv[1]).href) {
  const { values } = parseArgs({
    options: {
      port: { type: 'string', default: '4400' },
      app: { type: 'string' },
      build: { type: 'string', default: 'demo' },
      daily: { type: 'boolean' },
      prosody: { type: 'boolean' },
      'lax-prosody': { type: 'boolean' },
    },
  });
  const start = async () => {
    const { port, app, daily } = values;
    const { config, folders } = readCustomer(values.build);
    const society = societyOf(config);
    const event = readOwnEvent(folders.at(-1), config);
    const isLax = values['lax-prosody'];
    // The lax option alone is enough to start Prosody; without either option startDemo opens its
    // own chat.
    const prosody = values.prosody || isLax ? await startProsody({ isLax }) : undefined;
    const { url } = await startDemo({ port: Number(port), app, daily, prosody, society, event });
    console.log(`Demo society at ${url}`);
  };
  start().catch((error: Error) => {
    console.error(error.message);
    process.exitCode = 1;
  });
}
