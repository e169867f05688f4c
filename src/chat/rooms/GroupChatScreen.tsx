/*
 * Wraps the room's tabs in a screen and sets its header title.
 */
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { translate } from '../../app/texts/TranslationService';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { Container } from '../../components/screen/Container';
import { GroupChatTabs } from './GroupChatTabs';

export function GroupChatScreen() {
  const { conversation = {}, title, shouldLeaveRoomOnUnmount } = useRouteParams<'GroupChat'>();
  useNavigationScreenOptions({
    title: title || translate('groupChatScreenTitle'),
    useDefaultHeaderLeft: true,
  });
  // The bar inside the tabs is hidden only when the header already shows the same words: "Design"
  // twice hides it, while "Design" over a room called "Colours" keeps it.
  return (
    <Container>
      <GroupChatTabs
        {...{ conversation, shouldLeaveRoomOnUnmount }}
        hideHeader={!!title && title === conversation.title}
      />
    </Container>
  );
}
