import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { translate } from '../../app/texts/TranslationService';
import type { Friendship, UserId } from '../../profile/usersApi';
import {
  acceptFriendRequest,
  cancelFriendRequest,
  declineFriendRequest,
  sendFriendRequest,
} from '../usersActions';
import type { WithUsers } from '../usersState';
import { ProfileButton } from './ProfileButton';

const getIsBusy = ({ users }: WithUsers) => users.details.commonFriendshipRequest.loading;

/** Asks another member to be a contact, or answers what they have asked. Nothing between contacts. */
export function RequestButtons({ userId, friendship }: { userId: UserId; friendship: Friendship }) {
  const dispatch = useAppDispatch();
  const disabled = useSelector(getIsBusy);
  const { status, action_user_id: askerId } = friendship;
  if (status === 1) return null;
  if (status !== 0) {
    return (
      <ProfileButton
        look="main"
        icon="account-plus"
        title={translate('profileConnectWithContact')}
        disabled={disabled}
        onPress={() => void dispatch(sendFriendRequest(userId))}
      />
    );
  }
  if (String(askerId) !== String(userId)) {
    return (
      <ProfileButton
        look="refusal"
        title={translate('profileCancelContactRequest')}
        disabled={disabled}
        onPress={() => void dispatch(cancelFriendRequest(userId))}
      />
    );
  }
  return (
    <>
      <ProfileButton
        look="main"
        icon="check"
        title={translate('profileAcceptContactRequest')}
        disabled={disabled}
        onPress={() => void dispatch(acceptFriendRequest(userId))}
      />
      <ProfileButton
        look="refusal"
        title={translate('profileDeclineContactRequest')}
        disabled={disabled}
        onPress={() => void dispatch(declineFriendRequest(userId))}
      />
    </>
  );
}
