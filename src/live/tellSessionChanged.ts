import type { LiveSocket } from '../app/requests/SocketProvider';

/** Whoever looks at the session, or at the meeting, loads it again. */
export function tellSessionChanged(socket: LiveSocket | undefined, objectId: string): void {
  socket?.emit('refreshSession', { objectId });
  socket?.emit('updateData', { objectId });
}
