/*
 * Turns the friendship between the signed-in member and the viewed one into the buttons that fit
 * it, and guards them against repeated taps. `offerFor` reduces the friendship to one offer, the
 * component renders that offer, and `useAsk` wraps each request in a handler that may decline to
 * send it. The busy flag in the store is used twice, to disable the buttons and to check again at
 * the moment of a tap.
 */
import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { isSameId } from '../../app/isSameId';
import { store, type AppThunk } from '../../app/store';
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

type Offer = 'connect' | 'cancel' | 'answer' | 'nothing';

/**
 * Status 1 means contacts and 0 an open request; any other status lets the member ask. For an open
 * request the asker decides: on the profile of user 7, an asker of 7 gives `answer`, and any other
 * asker gives `cancel`.
 */
function offerFor(userId: UserId, { status, action_user_id: askerId }: Friendship): Offer {
  if (status === 1) return 'nothing';
  if (status !== 0) return 'connect';
  return isSameId(askerId, userId) ? 'answer' : 'cancel';
}

/** A second tap in a row was meant for the button that stood here before. */
const SECOND_TAP = 1000;

/** Idempotent: one request, however often the member taps. */
function useAsk(userId: UserId, offer: Offer) {
  const dispatch = useAppDispatch();
  // Starting from 0 lets the first offer be tapped at once; only an offer that replaces another
  // has to wait.
  const shown = useRef({ offer, since: 0 });
  useEffect(() => {
    // Runs after the new buttons are rendered, so the time counts from their appearance. A ref is
    // enough, as nothing on screen depends on it.
    if (shown.current.offer !== offer) shown.current = { offer, since: Date.now() };
  }, [offer]);
  return (request: (userId: UserId) => AppThunk<Promise<unknown>>) => () => {
    // The store is read directly because `disabled` is only as fresh as the last render, and a
    // quick second tap can come before the next one. If the offer changed at 5000 ms, taps are
    // ignored up to 5999 and count from 6000.
    if (getIsBusy(store.getState()) || Date.now() - shown.current.since < SECOND_TAP) return;
    void dispatch(request(userId));
  };
}

/** Asks another member to be a contact, or answers what they have asked. Nothing between contacts. */
export function RequestButtons({ userId, friendship }: { userId: UserId; friendship: Friendship }) {
  const offer = offerFor(userId, friendship);
  const ask = useAsk(userId, offer);
  const disabled = useSelector(getIsBusy);
  if (offer === 'nothing') return null;
  if (offer === 'connect') {
    return (
      <ProfileButton
        look="main"
        icon="account-plus"
        title={translate('profileConnectWithContact')}
        disabled={disabled}
        onPress={ask(sendFriendRequest)}
      />
    );
  }
  if (offer === 'cancel') {
    return (
      <ProfileButton
        look="refusal"
        title={translate('profileCancelContactRequest')}
        disabled={disabled}
        onPress={ask(cancelFriendRequest)}
      />
    );
  }
  // Only `answer` is left here. Both buttons share the busy flag, so while one request is on its
  // way the other can't be sent.
  return (
    <>
      <ProfileButton
        look="main"
        icon="check"
        title={translate('profileAcceptContactRequest')}
        disabled={disabled}
        onPress={ask(acceptFriendRequest)}
      />
      <ProfileButton
        look="refusal"
        title={translate('profileDeclineContactRequest')}
        disabled={disabled}
        onPress={ask(declineFriendRequest)}
      />
    </>
  );
}
