import { randomUUID } from 'node:crypto';
import type { DemoState, VideoToken } from '../state.ts';

export function createVideoToken(
  { videoTokens }: DemoState,
  { channelId, uid, isAttendee }: Omit<VideoToken, 'id' | 'accessToken'>,
): VideoToken {
  const id = (videoTokens.at(-1)?.id ?? 9000) + 1;
  const token = { id, accessToken: randomUUID(), channelId, uid, isAttendee };
  videoTokens.push(token);
  return token;
}

/** The key of a speaker's stream; always the same one, for the page asks each second. */
export const speakerToken = (state: DemoState, channelId: string, uid: number): string =>
  (
    state.videoTokens.find(
      (one) => !one.isAttendee && one.channelId === channelId && one.uid === uid,
    ) ?? createVideoToken(state, { channelId, uid, isAttendee: false })
  ).accessToken;

/** Ids of the members who are in a room: they hold a key and have not given it back. */
export const attendeesOf = ({ videoTokens }: DemoState, channelId: string): number[] => [
  ...new Set(
    videoTokens
      .filter((token) => token.isAttendee && token.channelId === channelId)
      .map(({ uid }) => uid),
  ),
];
