import { getRoomJid } from '../../app/chatAddresses';
import { ErrorService } from '../../app/ErrorService';
import { getCurrentEvent, getSocietySettings } from '../../app/selectors';
import type { AppState, AppThunk } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { showAlert } from '../../platform/dialogs/dialog';
import { loadGroupChatParticipants } from '../loading/historyActions';
import { joinRooms } from '../loading/roomActions';
import { talkApi } from '../talkApi';
import { updateConversation, type ChatId } from '../talkState';

/** The room of a content object or topic; `id` is missing until the room is known. */
export type RoomToOpen = { id?: ChatId; roomId: string; title?: string | null };

type OpenEvent = { id: string; name: string };

/** Rooms belong to the open event, or else to the society. */
function getRoomEvent(state: AppState, event: OpenEvent) {
  const { parentId = '', appName } = getSocietySettings(state);
  return event.id ? { id: event.id, name: event.name } : { id: parentId, name: appName };
}

/**
 * Makes the user a member of the object's room, and the room when there is none. `openEvent` is the one
 * that was open when the user wanted it.
 */
export const startGroupConversation =
  ({ roomId, title }: RoomToOpen, openEvent?: OpenEvent) =>
  async (_: unknown, getState: () => AppState) => {
    const event = getRoomEvent(getState(), openEvent ?? getCurrentEvent(getState()));
    const [member] = await talkApi.startGroupChat({
      data: {
        objectId: roomId,
        objectTitle: title ?? '',
        eventId: event.id,
        eventTitle: event.name,
      },
    });
    const id = member.ChatRoomId;
    return { id, jid: getRoomJid(id), title: title ?? undefined, roomId, eventId: event.id };
  };

const start =
  (conversation: RoomToOpen): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    try {
      const room = await dispatch(startGroupConversation(conversation));
      dispatch(joinRooms([room]));
      // The first message makes its writer the first member.
      dispatch(updateConversation({ ...room, participants: [] }));
      return true;
    } catch (error) {
      ErrorService.handleApiError({ error, context: 'Group Chat Tabs - Start conversation' });
      return false;
    }
  };

const askToStart = ({ title }: RoomToOpen) =>
  new Promise<boolean>((resolve) => {
    const question = [translate('talkroomNewConversation').trim(), title].filter(Boolean).join(' ');
    showAlert(
      // Some titles ask something themselves.
      question.endsWith('?') ? question : `${question}?`,
      undefined,
      [
        { text: translate('talkroomNewConversationCancel'), onPress: () => resolve(false) },
        {
          text: translate('talkroomNewConversationConfirm'),
          isPreferred: true,
          onPress: () => resolve(true),
        },
      ],
      { cancelable: false },
    );
  });

/**
 * Joins the room of an object, or asks whether to start one. The user becomes a member with the
 * first message. Answers false when it could not be found out or started, so that a screen can offer
 * another try. Who has left meanwhile (`isStillHere`) is neither asked nor joined.
 */
export const checkShouldStartConversation =
  (
    conversation: RoomToOpen,
    onCancel: () => void,
    startNow = false,
    isStillHere: () => boolean = () => true,
  ): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const rows = await dispatch(loadGroupChatParticipants(conversation));
    if (!isStillHere()) return true;
    // Nobody knows then whether there is a room.
    if (!rows) return false;
    if (rows.length > 0) {
      const { roomId, title } = conversation;
      const id = rows[0].ChatRoomId;
      const participants = rows.map(({ UserId }) => UserId);
      const room = { id, jid: getRoomJid(id), roomId, title: title ?? undefined, participants };
      dispatch(joinRooms([room]));
      dispatch(updateConversation(room));
      return true;
    }
    if (startNow || (await askToStart(conversation))) return dispatch(start(conversation));
    if (isStillHere()) onCancel();
    return true;
  };
