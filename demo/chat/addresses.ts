/** The build for the demo names this chat host. */
export const HOST = 'localhost';
export const ROOMS_HOST = `conference.${HOST}`;

export const userJid = (id: number) => `${id}@${HOST}`;
export const roomJid = (id: number) => `${id}@${ROOMS_HOST}`;

export type Address = { id: number; host: string; resource?: string };

/**
 * Splits `7@localhost/phone` into id 7, host and resource. Anything without a numeric id gives
 * `undefined`; the host is not compared with the known ones.
 */
export function readJid(jid = ''): Address | undefined {
  const [, id, host, resource] = /^(\d+)@([^/]+)(?:\/(.+))?$/.exec(jid) ?? [];
  return id ? { id: Number(id), host, resource } : undefined;
}
