/*
 * Shows the newest private messages with one member in a card, reading them from the store by the
 * member's id. It loads nothing itself, and leaves opening the conversation to its caller.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';

import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { Card } from '../../components/cards/Card';
import type { ChatId } from '../talkState';
import { getUserChatCardLastMessages } from './cardSelectors';
import { MessagePreview } from './MessagePreview';

type UserChatCardProps = {
  user: { id: ChatId };
  onOpenConversationPress: () => void;
  containerStyle?: StyleProp<ViewStyle>;
};

/** The newest messages with another member, for their profile, which loads them. */
export function UserChatCard({ user, ...props }: UserChatCardProps) {
  // Without a stored conversation the list is empty, and the card shows its title alone.
  const messages = useSelector((state: AppState) => getUserChatCardLastMessages(state, user.id));
  return (
    <Card
      title={translate('profileStartConversationCardTitle')}
      onCardPress={props.onOpenConversationPress}
      containerStyle={props.containerStyle}
    >
      <MessagePreview messages={messages} />
    </Card>
  );
}
