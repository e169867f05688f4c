/*
 * Shows an incoming private message as a banner and opens its conversation on a press. The message
 * comes in as a prop, while the sender's name and the unread count come from the store, so the
 * banner also goes once the conversation is read elsewhere.
 */
import { useSelector } from 'react-redux';

import { NavigationService } from '../../app/NavigationService';
import type { AppState } from '../../app/store';
import { leaveForms } from '../../app/typedForms';
import { NotificationInApp } from '../../news/banner/NotificationInApp';
import { readNotice } from '../appointmentNotice';
import { privateKey } from '../conversationKey';
import { getPrivateConversationParticipants } from '../conversationSelectors';
import { getMemberName } from '../getMemberName';
import type { IncomingChatMessage } from './parseStanza';

function textOf({ message: { txt } }: IncomingChatMessage): string {
  const notice = readNotice(txt);
  // join writes a missing name or action as nothing, and trim removes the space left over.
  return notice ? [notice.data.name, notice.data.action].join(' ').trim() : txt;
}

/** Nobody loses what they are typing, or leaves a meeting, to read a message. */
function openChat(conversation: object) {
  const screenName = 'PrivateChat';
  const params = { conversation };
  // If the chat can open above the current screen, nothing has to be left. Otherwise the
  // navigation is handed to leaveForms as a callback, together with the stack it leads to.
  if (NavigationService.opensAbove(screenName))
    return NavigationService.navigate({ screenName, params });
  const stackName = 'PersonalScreenStack';
  const open = () => NavigationService.navigate({ stackName, screenName, params });
  void leaveForms(open, stackName);
}

/** A private message above every screen, until it is answered, waved away or read. */
export function ChatBanner({ data, onHide }: { data?: IncomingChatMessage; onHide: () => void }) {
  // Hooks must run at each render, also without a message, so 0 stands in for the id then.
  const id = data?.conversation.id ?? 0;
  const participant = useSelector(getPrivateConversationParticipants)[id];
  const isUnread = useSelector(({ talk }: AppState) => !!talk.unreadMessagesCount[privateKey(id)]);
  const title = getMemberName(participant);
  const open = () => {
    onHide();
    // Title and participant come last, so the store's values replace any that the message's
    // conversation carries.
    openChat({ ...data?.conversation, title, participant });
  };
  // Without a name for the sender the banner stays hidden, even for an unread message.
  return (
    <NotificationInApp
      isVisible={!!data && isUnread && !!title}
      message={{ subject: data && `${title}: ${textOf(data)}` }}
      onHide={onHide}
      onPress={open}
    />
  );
}
