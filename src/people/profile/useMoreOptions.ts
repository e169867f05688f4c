/*
 * Derives both the labels of a profile's menu and the handler of a pressed index from one array,
 * so that positions in the two agree. Blocking goes by the chat address, while removing and
 * reporting go by the user's id.
 */
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { getCurrentEvent } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import type { WithTalk } from '../../chat/talkState';
import type { UserId } from '../../profile/usersApi';
import { blockUser, removeFriend, reportUser, unblockUser } from '../usersActions';
import type { ViewedUser } from '../usersState';

const getBlockedParticipants = ({ talk }: WithTalk) => talk.blockedParticipants;

/** What the menu of another member's profile offers, in the form that the profile's page takes. */
export function useMoreOptions(userId: UserId, { jid, friendship }: Partial<ViewedUser>) {
  const dispatch = useAppDispatch();
  const event = useSelector(getCurrentEvent);
  const address = jid || userId;
  // The map of blocked participants is looked up by the part before the @: '4712@host' and the
  // bare id 4712 both give '4712'.
  const chatId = String(address).split('@', 1)[0];
  const isBlocked = useSelector(getBlockedParticipants)[chatId] === true;
  const isContact = friendship?.status === 1;

  // For a contact the order is dismiss 0, remove 1, block or unblock 2, report 3. For others the
  // last two move up to 1 and 2.
  const options = [
    { key: 'profileBlockUserDismissButton', run: () => undefined },
    ...(isContact
      ? [
          {
            key: 'profileRemoveFromContactsButton',
            run: () => void dispatch(removeFriend(userId)),
          },
        ]
      : []),
    isBlocked
      ? { key: 'profileUnblockUser', run: () => void dispatch(unblockUser(address)) }
      : { key: 'profileBlockUser', run: () => void dispatch(blockUser(address)) },
    {
      key: 'profileReportUser',
      run: () => void dispatch(reportUser({ event: event.id, id: userId, reason: '' })),
    },
  ];
  // The destructive index 1 holds only while removal comes right after the dismiss entry.
  return {
    showMoreOptions: true,
    moreOptions: options.map(({ key }) => translate(key)),
    moreOptionsDestructiveButtonIndex: isContact ? 1 : undefined,
    // An index outside the array does nothing.
    onHandleOptionPress: (index: number) => options[index]?.run(),
  };
}
