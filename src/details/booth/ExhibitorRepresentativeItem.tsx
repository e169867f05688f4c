/*
 * Shows one representative as a card with a status mark and, for anybody but the signed-in user,
 * buttons to chat and to manage the contact. useContactAction turns the friendship into at most
 * one action with a title, a busy flag and a press handler, and Actions draws it next to the chat
 * button. After a contact action the card does not change its own data: it calls
 * onContactActionPerformed and shows whatever representative the parent passes next.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { OBJECT_KIND } from '../../app/constants';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useBusy } from '../../app/hooks/useBusy';
import { useNavigationInSensibleContexts } from '../../app/hooks/useNavigationInSensibleContexts';
import { NavigationService } from '../../app/NavigationService';
import { getUserFullNameWithTitle } from '../../app/texts/texts';
import { translate } from '../../app/texts/TranslationService';
import { getLoggedUserId } from '../../auth/authState';
import { ItemCard } from '../../components/cards/ItemCard';
import { UserStatus } from '../../components/people/UserStatus';
import { spacing } from '../../components/theme/layout';
import { openMember } from '../../links/openMember';
import {
  acceptFriendRequest,
  cancelFriendRequest,
  declineFriendRequest,
  sendFriendRequest,
} from '../../people/usersActions';
import { showActionSheet } from '../../platform/dialogs/dialog';
import type { Friendship, FullProfile } from '../../profile/usersApi';
import { ActionButton } from '../../components/buttons/ActionButton';

/**
 * The friendship object is always there, but it may be empty when the server has none, so its
 * status can be undefined.
 */
export type Representative = FullProfile & { friendship: Friendship };

type ItemProps = {
  representative: Representative;
  /**
   * Awaited after the action, so the promise should settle only once the fresh data has arrived.
   */
  onContactActionPerformed: () => Promise<void>;
};

export function ExhibitorRepresentativeItem(props: ItemProps) {
  const { representative } = props;
  const { id, jobTitle, imageUrl } = representative;
  // Your own card stays in the list and can be opened, but it has no actions, since you can
  // neither befriend nor message yourself here.
  const isOwn = useSelector(getLoggedUserId) === id;
  const card = {
    id: String(id),
    kind: OBJECT_KIND.PERSON,
    name: getUserFullNameWithTitle(representative),
    subNameList: jobTitle,
    imageUrl,
  };
  return (
    <View>
      <ItemCard
        hideSaveButton
        autoHeight
        item={card}
        onPress={() => openMember(id)}
        BottomComponent={!isOwn && <Actions {...props} />}
      />
      <View style={styles.status}>
        <UserStatus userId={id} />
      </View>
    </View>
  );
}

/** What can be done about the relation; nothing between contacts. */
function useContactAction({ representative, onContactActionPerformed }: ItemProps) {
  const { id, friendship } = representative;
  const dispatch = useAppDispatch();
  const { isBusy, whileBusy } = useBusy();
  // Runs the action and the reload as one busy period, so the button stays disabled until both are
  // through.
  const run = (action: Parameters<typeof dispatch>[0]) =>
    whileBusy(async () => {
      // The action has to finish first, otherwise the reload could still read the old friendship.
      // If the dispatch rejects, the reload is skipped.
      await dispatch(action);
      await onContactActionPerformed();
    });
  const answer = () =>
    showActionSheet(
      {
        title: translate('representativeAskedForContact'),
        options: [
          translate('messageCancel'),
          translate('profileAcceptContactRequest'),
          translate('profileDeclineContactRequest'),
        ],
        cancelButtonIndex: 0,
        destructiveButtonIndex: 2,
      },
      (index) => {
        // The index follows the order of the options above. Index 0 cancels and matches neither
        // test, so nothing is sent; reordering the options means changing these numbers too.
        if (index === 1) void run(acceptFriendRequest(id));
        if (index === 2) void run(declineFriendRequest(id));
      },
    );
  const connect = translate('profileConnectWithContact');
  // Hooks must run in the same order on each render, so this and the following returns have to
  // stay below them. Without an action the chat button is drawn in its larger form.
  if (friendship.status === 1) return undefined;
  // Covers an undefined status as well: with an empty friendship, undefined is not 0, and a new
  // request is offered.
  if (friendship.status !== 0)
    return { title: connect, isBusy, press: () => void run(sendFriendRequest(id)) };
  // Status 0 is an open request, and action_user_id tells who made it. If representative 7 asked,
  // the id is 7 and pressing opens the choice to accept or decline; any other id means the request
  // can be withdrawn.
  return friendship.action_user_id === id
    ? { title: connect, isBusy, press: answer }
    : { title: translate('messageCancel'), isBusy, press: () => void run(cancelFriendRequest(id)) };
}

function Actions(props: ItemProps) {
  const { representative } = props;
  const { promptAboutSensibleContext } = useNavigationInSensibleContexts();
  const contact = useContactAction(props);
  const { id, jid, chatAvailable } = representative;
  // Navigation waits for the callback of the prompt and happens only if it reports that the user
  // leaves; otherwise the press has no effect.
  const chat = () =>
    promptAboutSensibleContext(
      (leaves) =>
        leaves &&
        NavigationService.navigate({
          screenName: 'PrivateChat',
          params: { conversation: { id, jid, title: getUserFullNameWithTitle(representative) } },
        }),
    );
  return (
    <View style={styles.actions}>
      {chatAvailable && (
        <ActionButton
          title={translate('profileStartConversationButton')}
          icon="message-outline"
          isSmall={!!contact}
          onPress={chat}
        />
      )}
      {contact && (
        <ActionButton
          title={contact.title}
          disabled={contact.isBusy}
          onPress={contact.press}
          containerStyle={styles.contact}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  status: { position: 'absolute', top: spacing.s, left: spacing.l + spacing.s },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
  /** A large word goes below. */
  contact: { flexGrow: 1 },
});
