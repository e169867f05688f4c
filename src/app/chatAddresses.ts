import { CHAT_HOST } from './build/properties';

/** "42@host/phone" is a device of user 42, "87@conference.host/42" the same user in room 87. */

const ROOMS_HOST = `conference.${CHAT_HOST}`;

export const getUserJid = (userId: number | string) => `${userId}@${CHAT_HOST}`;
export const getRoomJid = (roomId: number | string) => `${roomId}@${ROOMS_HOST}`;

export const bareJid = (jid: string) => jid.split('/', 1)[0];

const numberAt = (host: string, jid: string | undefined): number | undefined => {
  const [, id, itsHost] = /^(\d+)@([^/]+)/.exec(jid ?? '') ?? [];
  return itsHost?.toLowerCase() === host.toLowerCase() ? Number(id) : undefined;
};

/** Nothing for an address of any other kind or server. */
export const readUserId = (jid?: string) => numberAt(CHAT_HOST, jid);
export const readRoomId = (jid?: string) => numberAt(ROOMS_HOST, jid);
