import type { AppThunk } from '../../app/store';
import { getLoggedUserId } from '../../auth/authState';
import { readArchivedStanza, talkApi, type ArchivedChatMessage } from '../talkApi';
import { stanzaIdOf, type OutgoingMessage } from '../talkState';

const PAGE = 50;
/** So much may have been said in a lively room since. */
const MOST_PAGES = 10;
/** In ms: by how much the device's clock may be wrong. */
const CLOCK_ERROR = 10 * 60_000;

async function readPage(message: OutgoingMessage, userId: number, lastTimestamp?: number | string) {
  const { conversation, isPrivate } = message;
  const from = conversation.jid!;
  const page = { limit: PAGE, lastTimestamp };
  if (!isPrivate) return talkApi.getGroupChatMessages({ room: from, ...page });
  const rows = await talkApi.getPrivateChatMessages({ userId, from, ...page });
  return rows.map((row) => ({ ...row, ...readArchivedStanza(row) }));
}

type Row = ArchivedChatMessage & { stanzaId?: string };

/** What the user has said in the conversation since the message was written, the newest first. */
async function readOwnSince(message: OutgoingMessage, userId: number): Promise<Row[]> {
  // Without the server's time the device's has to do.
  const since = Number(message.after ?? (message.time - CLOCK_ERROR) * 1000);
  const read: Row[] = [];
  for (let page = 0; page < MOST_PAGES; page++) {
    const rows: Row[] = await readPage(message, userId, read.at(-1)?.timestamp);
    read.push(...rows);
    if (rows.length < PAGE || Number(rows.at(-1)!.timestamp) <= since) break;
  }
  return read.filter(({ nick, timestamp }) => nick === String(userId) && Number(timestamp) > since);
}

/** In rooms: whoever has said the same words twice has two messages there. */
const found = new Set<string>();

/**
 * When the connection broke off in the middle, the server may have the message all the same. The
 * archive of rooms doesn't tell how a device named it: there it is the first one of these words, unless
 * the room has sent that one back for another. Fails when the archive can't be read.
 */
export const findInArchive =
  (
    message: OutgoingMessage,
    isIt = (stanzaId: string) => stanzaId === stanzaIdOf(message),
  ): AppThunk<Promise<ArchivedChatMessage[]>> =>
  async (_, getState) => {
    if (!message.tries) return [];
    const rows = await readOwnSince(message, getLoggedUserId(getState())!);
    const { messages } = getState().talk;
    const nameOf = ({ timestamp, stanzaId = messages[timestamp]?.stanzaId }: Row) => stanzaId;
    const named = rows.filter((row) => isIt(nameOf(row) ?? ''));
    if (named.length > 0 || message.isPrivate) return named;
    const said = rows.findLast(
      (row) => !nameOf(row) && row.txt === message.text && !found.has(String(row.timestamp)),
    );
    if (!said) return [];
    found.add(String(said.timestamp));
    return [said];
  };
