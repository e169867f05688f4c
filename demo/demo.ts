import type { DemoChat } from './chat/openChat.ts';
import type { LiveChannel } from './liveChannel.ts';
import type { Rule } from './misbehaviour.ts';
import type { DemoState } from './state.ts';
import type { VideoChannels } from './videoChannels.ts';

export type Seen = {
  method: string;
  /** Path with its query. */
  path: string;
  headers: Record<string, string | undefined>;
  /** Parsed when it was JSON. */
  body?: unknown;
  /** 0 until answered, and for good when the connection was cut. */
  status: number;
  /** Why the request was refused. */
  refusal?: string;
};

export type Demo = {
  url: string;
  port: number;
  /** What the servers remember; to look at, and to change in place. */
  state: DemoState;
  /** Lays parts of a state over the present one. */
  has(parts: Partial<DemoState>): void;
  /** Adds a rule; those told later come first. */
  misbehave(rule: Rule): void;
  /** Makes a newer release of an event and answers its number. */
  release(eventId: string): number;
  /** Every request but preflights, oldest first. */
  requests: Seen[];
  live: LiveChannel;
  chat: DemoChat;
  video: VideoChannels;
  /** Forgets rules, requests and all that has changed since the start. */
  reset(): Promise<void>;
  close(): Promise<void>;
};
