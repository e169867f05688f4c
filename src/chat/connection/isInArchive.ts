import { getArchivedSender, talkApi } from '../talkApi';
import { readUserId } from './addresses';

export type OutgoingMessage = { to: string; message: string; isPrivateMessage: boolean };

/** The device's clock and the server's may differ by that. */
const CLOCK_TOLERANCE = 60_000;

/** Whether the server has taken a message that `jid` wrote since then, in milliseconds. */
export async function isInArchive(
  { to, message, isPrivateMessage }: OutgoingMessage,
  jid: string,
  since: number,
): Promise<boolean> {
  const userId = String(readUserId(jid));
  const rows = isPrivateMessage
    ? await talkApi.getPrivateChatMessages({ userId, from: to, limit: 25 })
    : await talkApi.getGroupChatMessages({ room: to, limit: 25 });
  return rows.some(
    (row) =>
      row.txt === message &&
      (row.nick ?? getArchivedSender(row)) === userId &&
      Number(row.timestamp) / 1000 > since - CLOCK_TOLERANCE,
  );
}
