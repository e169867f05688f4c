import { getUserFullNameWithTitle } from '../../app/texts/texts';
import type { UserData } from '../../auth/authState';
import type { Params } from '../../content/schemas';
import { createSlidesAgoraRemoteUid } from '../../live/videoStreamIds';
import {
  VIRTUAL_ROOM_TYPE,
  VIRTUAL_SESSION_TYPE,
  type VirtualEventUser,
} from '../../live/virtualTypes';

/** What an object says about its virtual room; of a meeting only the kind of the room. */
export type RoomParams = Partial<Params> | null | undefined;

export const isOnDemand = (params: RoomParams): boolean =>
  params?.virtualSession === VIRTUAL_SESSION_TYPE.ON_DEMAND;

/** Address of a room or recording outside the app; empty without one. */
export function externalUrlOf(params: RoomParams): string {
  const { virtualSessionExternalLink, onDemandExternalLink } = params ?? {};
  const { externalLink, isExternalLink } = params ?? {};
  const isOutside =
    virtualSessionExternalLink || onDemandExternalLink || (externalLink && isExternalLink);
  if (!isOutside) return '';
  const own = isOnDemand(params) ? onDemandExternalLink : virtualSessionExternalLink;
  return own || externalLink || '';
}

/** Links and recordings are always open, and so are the rooms of meetings. */
export function isRoomClosed(params: RoomParams, status: string | undefined): boolean {
  const roomType = params?.roomType;
  if (isOnDemand(params) || externalUrlOf(params)) return false;
  return roomType !== VIRTUAL_ROOM_TYPE.ONE_ON_ONE && (!roomType || status === 'closed');
}

/** Those who sit at a round table beside its host, whose slides have a seat of their own. */
export function getHostedAttendeesIds(users: VirtualEventUser[] = []): number[] {
  const host = users.find(({ role }) => role === 'roundTableHost');
  const seatsOfHost = host ? [host.UserId, createSlidesAgoraRemoteUid(host)] : [];
  return users.map(({ UserId }) => UserId).filter((id) => !seatsOfHost.includes(id));
}

/** An outside room can greet the user by name. */
export function fillPlaceholders(url: string, user: Partial<UserData>): string {
  const name = encodeURIComponent(getUserFullNameWithTitle(user));
  const email = encodeURIComponent(user.email ?? '');
  return url.replace('TOKEN_BRADU_USERNAME', () => name).replace('TOKEN_BRADU_EMAIL', () => email);
}
