import { compareNames } from '../broadcast/compareNames';
import type { VirtualEventUser } from '../virtualTypes';

const isHost = ({ role }: VirtualEventUser) => role === 'roundTableHost';

export const getHost = (users: VirtualEventUser[]): VirtualEventUser | undefined =>
  users.find(isHost);

/** Those shown below the host, by name. A host who is here with this device leads them. */
export function getParticipants(
  users: VirtualEventUser[],
  ownId: number | undefined,
): VirtualEventUser[] {
  const others = users
    .filter((user) => !isHost(user))
    .sort((one, other) => compareNames(one.User, other.User) || one.id - other.id);
  const own = users.find(({ UserId }) => UserId === ownId);
  return own && !others.some(({ UserId }) => UserId === ownId) ? [own, ...others] : others;
}

/** Who has a camera on, but isn't in the channel, would be a black picture. */
export const withoutAbsent = (user: VirtualEventUser, online: number[]): VirtualEventUser =>
  user.isVideoOn && !online.includes(user.UserId) ? { ...user, isVideoOn: false } : user;
