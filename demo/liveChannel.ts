import type { Server as HttpServer } from 'node:http';
import { Server, type Socket } from 'socket.io';
import { liveChannel, schemaAt } from './contract.ts';
import { findVirtualSession } from './society/virtualSessions.ts';
import type { DemoState } from './state.ts';

type Payload = Record<string, unknown> & { objectId?: string | number };

/** As a device names its seat when it joins the video channel. */
export type Seat = { sessionId: string; virtualEventUserId: number };

export type LiveChannel = {
  /** Sends an event to every connection, or to those who joined an object. */
  emit(name: string, payload?: unknown, to?: { objectId: string | number }): void;
  /** What the app has sent, oldest first; with a fault when it broke the contract. */
  received: { name: string; payload: unknown; fault?: string }[];
  connections(): number;
  close(): Promise<void>;
};

const EVENTS = (liveChannel.events as { name: string; pattern: string; direction: string }[]).map(
  ({ pattern, direction }, index) => ({
    pattern: new RegExp(pattern),
    toApp: direction === 'server to app',
    check: schemaAt('live-channel.json', 'events', index, 'payload'),
  }),
);

function faultOf(name: string, payload: unknown, toApp: boolean): string | undefined {
  const event = EVENTS.find((one) => one.toApp === toApp && one.pattern.test(name));
  if (!event) return `unknown event ${name}`;
  return event.check(payload ?? null) ? undefined : JSON.stringify(event.check.errors);
}

const JOINS = ['joinPolls', 'joinQuestions', 'joinTranslations'];

/** Into which the captions of a session are translated. */
function keepLanguages(state: DemoState, { objectId, virtualEventSession }: Payload) {
  const session = findVirtualSession(state, String(objectId));
  if (session && virtualEventSession) Object.assign(session, virtualEventSession);
}

/** What the platform does when the app sends an event. */
function react(io: Server, socket: Socket, name: string, payload: Payload) {
  const room = (join: string, id: unknown) => `${join}/${id}`;
  if (JOINS.includes(name) && payload.objectId !== undefined) {
    // the captions follow one session at a time
    if (name === 'joinTranslations') {
      for (const old of socket.rooms) if (old.startsWith(name)) void socket.leave(old);
    }
    void socket.join(room(name, payload.objectId));
  }
  if (name === 'pollAnswer') io.emit('updatePollSet', { action: 'addVote' });
  if (name === 'refreshSession') io.emit(`refreshSession_${payload.objectId}`);
  if (name === 'updateData') io.emit(`updateData_${payload.objectId}`, payload);
  if (name === 'joinRoundTable') socket.data.seat = payload;
  if (name === 'refreshAttendees') io.emit(`refreshAttendees_${payload.sessionId}`);
  if (name === 'messageNotification') io.emit(`refreshNotifications_${payload.chatId}`);
}

/** Whether a device that has lost its connection is back, if by another one. */
const holdsSeat = (io: Server, { virtualEventUserId }: Seat) =>
  [...io.sockets.sockets.values()].some(
    ({ data }) => data.seat?.virtualEventUserId === virtualEventUserId,
  );

const ROOMS: Record<string, string> = {
  updatePollSet: 'joinPolls',
  updateQuestions: 'joinQuestions',
  updateTranslations: 'joinTranslations',
  clearTranslations: 'joinTranslations',
};

export type LostSeat = (seat: Seat, isBack: () => boolean) => void;

export function openLiveChannel(
  server: HttpServer,
  getState: () => DemoState,
  onSeatLost: LostSeat,
): LiveChannel {
  // after a short loss the connection keeps its joins: the app doesn't join again
  const io = new Server(server, { cors: { origin: '*' }, connectionStateRecovery: {} });
  const received: LiveChannel['received'] = [];
  io.on('connection', (socket) => {
    socket.on('disconnect', () => {
      const { seat } = socket.data as { seat?: Seat };
      if (seat) onSeatLost(seat, () => holdsSeat(io, seat));
    });
    socket.onAny((name: string, payload: Payload = {}) => {
      const fault = faultOf(name, payload, false);
      received.push({ name, payload, ...(fault && { fault }) });
      if (fault) return;
      if (name === 'updateData') keepLanguages(getState(), payload);
      react(io, socket, name, payload);
    });
  });
  return {
    emit(name, payload, to) {
      const fault = faultOf(name, payload, true);
      if (fault) throw new Error(`${name} must not go out: ${fault}`);
      (to ? io.to(`${ROOMS[name]}/${to.objectId}`) : io).emit(name, payload);
    },
    received,
    connections: () => io.engine.clientsCount,
    close: () => io.close(),
  };
}
