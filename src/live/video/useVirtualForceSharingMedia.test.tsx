/*
 * Drives the hook with a plain event emitter in place of the live socket, and a set that records
 * which streams it adds or removes. The steps build on each other: no presenter yet, slides on,
 * slides off, connection lost, unmounted.
 */
import { act, renderHook } from '@testing-library/react-native';
import { EventEmitter } from 'node:events';
import type { ReactNode } from 'react';

import { SocketContext, type LiveSocket } from '../../app/requests/SocketProvider';
import type { VirtualEventUser } from '../virtualTypes';
import { useVirtualForceSharingMedia } from './useVirtualForceSharingMedia';

const presenter = { UserId: 42, role: 'presenter' } as VirtualEventUser;

test('slides come and go as their presenter tells, for others who listen, too', async () => {
  const socket = new EventEmitter();
  const online = new Set<number>();
  const others = jest.fn();
  // A second listener on the same event, to prove at the end that unmounting takes off the hook's
  // own listener and no other.
  socket.on('sharingMedia_s', others);
  const wrapper = ({ children }: { children: ReactNode }) => (
    <SocketContext value={{ socket: socket as unknown as LiveSocket }}>{children}</SocketContext>
  );
  const room = {
    itemId: 's',
    presenter: undefined as VirtualEventUser | undefined,
    addOnlineParticipant: (uid: number) => void online.add(uid),
    removeOnlineParticipant: (uid: number) => void online.delete(uid),
  };
  const { result, rerender, unmount } = await renderHook(useVirtualForceSharingMedia, {
    initialProps: room,
    wrapper,
  });
  const tell = async (publishing: boolean) => {
    await act(async () => void socket.emit('sharingMedia_s', { publishing }));
    return [result.current.mediaIsShared, ...online];
  };
  // Without a presenter the hook ignores the message, so the state stays null and no stream is
  // added.
  expect(await tell(true)).toEqual([null]);
  await rerender({ ...room, presenter });
  // The presenter has no hasVideoActive, so the live slides prefix applies: 10000000 + 42 =
  // 10000042.
  expect(await tell(true)).toEqual([true, 10000042]);
  expect(await tell(false)).toEqual([false]);
  // Slides may begin unheard.
  await act(async () => void socket.emit('disconnect'));
  expect(result.current.mediaIsShared).toBeNull();
  await unmount();
  expect(socket.listeners('sharingMedia_s')).toEqual([others]);
});
