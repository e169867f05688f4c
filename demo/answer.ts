import type { DemoState } from './state.ts';
import type { Account } from './society/accounts.ts';

type Fields = Record<string, any>;

/** A request that has passed its contract. */
export type Asked = {
  path: Record<string, string>;
  query: Record<string, string>;
  headers: Record<string, string | undefined>;
  /** The JSON body; empty without one. */
  body: Fields;
  /** The body as it came. */
  bytes: Buffer;
  /** Address under which the caller reached this server. */
  server: string;
  /** The signed-in user, when the operation looks at the token. */
  user?: Account;
};

export type Answer = {
  status: number;
  json?: unknown;
  content?: { type: string; bytes: Buffer };
  headers?: Record<string, string>;
};

export type Handler = (asked: Asked, state: DemoState) => Answer | Promise<Answer>;

export const json = (body: unknown, status = 200): Answer => ({ status, json: body });
export const problem = (status: number, message: string): Answer => json({ message }, status);
/** Of operations whose answer says nothing more. */
export const done: Answer = { status: 200 };
