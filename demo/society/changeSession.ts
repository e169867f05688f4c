import { findVirtualSession } from './virtualSessions.ts';
import type { Demo } from '../demo.ts';

/** A moderator's hand: changes a live room, and everybody who looks at it hears of it. */
export function changeSession(
  { state, live }: Demo,
  contentId: string,
  changes: Record<string, unknown>,
): void {
  const session = findVirtualSession(state, contentId);
  if (!session) throw new Error(`No virtual room ${contentId}`);
  // the platform may write an empty list, and an entry of it, as null
  const people = changes.VirtualEventUsers as unknown[] | null | undefined;
  Object.assign(
    session,
    changes,
    people !== undefined && { VirtualEventUsers: people?.filter(Boolean) ?? [] },
  );
  live.emit(`updateData_${contentId}`, { virtualEventSession: changes });
  if (changes.VirtualEventUsers) live.emit(`refreshSession_${contentId}`);
}
