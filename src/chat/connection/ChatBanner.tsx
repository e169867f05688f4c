import { useSelector } from 'react-redux';

import { NavigationService } from '../../app/NavigationService';
import type { AppState } from '../../app/store';
import { NotificationInApp } from '../../news/banner/NotificationInApp';
import { readNotice } from '../appointmentNotice';
import { getPrivateConversationParticipants } from '../conversationSelectors';
import { getMemberName } from '../getMemberName';
import type { IncomingChatMessage } from './parseStanza';

function textOf({ message: { txt } }: IncomingChatMessage): string {
  const notice = readNotice(txt);
  return notice ? [notice.data.name, notice.data.action].join(' ').trim() : txt;
}

/** A private message above every screen, until it is answered, waved away or read. */
export function ChatBanner({ data, onHide }: { data?: IncomingChatMessage; onHide: () => void }) {
  const id = data?.conversation.id ?? 0;
  const participant = useSelector(getPrivateConversationParticipants)[id];
  const isUnread = useSelector(({ talk }: AppState) => !!talk.unreadMessagesCount[id]);
  const title = getMemberName(participant);
  const open = () => {
    onHide();
    const conversation = { ...data?.conversation, title, participant };
    NavigationService.navigate({ screenName: 'PrivateChat', params: { conversation } });
  };
  return (
    <NotificationInApp
      isVisible={!!data && isUnread && !!title}
      message={{ subject: data && `${title}: ${textOf(data)}` }}
      onHide={onHide}
      onPress={open}
    />
  );
}
