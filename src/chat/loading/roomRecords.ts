import { getItemByIdWithoutSchema, type FoundById } from '../../content/queries/queries';
import { getRoomJid } from '../../app/chatAddresses';
import type { Params } from '../../content/schemas';
import type { ChatRoom, ChatRoomUser } from '../talkApi';
import type {
  ChatId,
  ChatParticipant,
  NestedGroupConversation,
  NestedMessage,
  RoomObject,
} from '../talkState';

/** A member's profile, with the dates of the membership where it has none of its own. */
export function toParticipant({ active, createdAt, updatedAt, User, UserId }: ChatRoomUser) {
  const participant = { active, createAt: createdAt, updatedAt, ...User, id: UserId };
  return participant as ChatParticipant;
}

type Described = { event?: string | null; image?: string | null; params?: Params | null };

/** A plain copy of what the chat needs of a room's object. */
export function toRoomObject(object: FoundById): RoomObject {
  const { id, name, kind } = object;
  const { event, image, params }: Described = object as Described;
  const representatives = (params?.representatives ?? []).map(({ userId }) => ({ userId }));
  return { id, name, kind, event, image, representatives };
}

async function readRoomObject(id: string): Promise<RoomObject | null> {
  const object = await getItemByIdWithoutSchema(id);
  return object && toRoomObject(object);
}

const toLastMessage = ({
  user,
  ...message
}: NonNullable<ChatRoom['lastMessage']>): NestedMessage => {
  const nick = message.nick ?? '';
  return { ...message, nick, participant: { ...user, id: Number(nick) } };
};

/** The user has read what stands before their own last message. */
export const unreadCountOf = ({ lastMessage }: ChatRoom, ownId?: ChatId): number =>
  !lastMessage || Number(lastMessage.nick) === ownId ? 0 : Number(lastMessage.full_count) || 0;

export async function toGroupConversation(
  room: ChatRoom,
  { societyId, ownId }: { societyId?: string; ownId?: ChatId },
): Promise<NestedGroupConversation> {
  const { reference, title, Event } = room.ExternalObject;
  return {
    id: room.id,
    jid: getRoomJid(room.id),
    title,
    roomId: reference,
    eventId: Event.reference,
    image: Event.reference === societyId ? null : Event.icon,
    externalObject: await readRoomObject(reference),
    participants: room.ChatRoomUsers.map(toParticipant),
    lastMessage: room.lastMessage ? toLastMessage(room.lastMessage) : null,
    unreadCount: unreadCountOf(room, ownId),
  };
}
