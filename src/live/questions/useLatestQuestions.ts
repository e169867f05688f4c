/*
 * Loads an object's questions into the store and loads them again on a forced refresh, a retry, a
 * change of the room or member, or a live message. The opening load and later ones share one path
 * through the ArrivingLikes object, which is also handed the likes heard meanwhile. The opening
 * load alone settles hasOpened and hasFailed: the first lets the live subscription begin, the
 * second goes to the retry.
 */
import { useCallback, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRetry } from '../../app/hooks/useRetry';
import type { AppState } from '../../app/store';
import { getLoggedUserId } from '../../auth/authState';
import { useJoinedObject } from '../useJoinedObject';
import { ArrivingLikes } from './ArrivingLikes';
import { loadLatestQuestions, updateQuestionLikes, type LoadOptions } from './questionActions';
import { getExternalObjectIdForItemIdSelector, type QuestionLike } from './questionsState';

export type QAOptions = Omit<LoadOptions, 'isFirstRequest'> & {
  /** Loads the list anew whenever it turns true. */
  forceRefresh?: boolean;
};

type LatestQuestions = Required<QAOptions> & {
  /** The live room of a virtual object, once it is known. */
  room?: { id?: number | null; showQA?: boolean } | null;
};

type Message = { action?: string; questionLike?: QuestionLike } | null;

const LIKES = ['addLike', 'removeLike'];
const CHANGES = ['updateQuestions', 'updateQuestion'];

/** Keeps an object's questions up to date while its screen is open. */
export function useLatestQuestions(options: LatestQuestions) {
  const { itemId, forceRefresh, checkQAStatus, isVirtual, room } = options;
  const dispatch = useAppDispatch();
  const objectId = useSelector((state: AppState) =>
    getExternalObjectIdForItemIdSelector(state, itemId),
  );
  const [hasOpened, setHasOpened] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);

  const likes = useMemo(
    () => new ArrivingLikes((arrived) => dispatch(updateQuestionLikes(itemId, arrived))),
    [dispatch, itemId],
  );
  const load = useCallback(
    (isFirstRequest = false) =>
      likes.during(
        dispatch(loadLatestQuestions({ itemId, isFirstRequest, checkQAStatus, isVirtual })),
      ),
    [dispatch, likes, itemId, checkQAStatus, isVirtual],
  );
  // hasOpened turns true even when the load answers false, so live messages are followed after a
  // failed opening too.
  const open = useCallback(
    () =>
      load(true).then((isLoaded) => {
        setHasOpened(true);
        setHasFailed(!isLoaded);
      }),
    [load],
  );

  const isKnown = !isVirtual || !!room?.id;
  // Each member has hearts of their own, and signing out empties the list.
  const userId = useSelector(getLoggedUserId);
  // A virtual object waits until its room has an id; a later change of that id opens the list
  // anew.
  useEffect(() => {
    if (isKnown) void open();
  }, [open, isKnown, room?.id, userId]);
  useEffect(() => {
    if (forceRefresh) void open();
  }, [open, forceRefresh]);

  useRetry(hasFailed, open);

  // As an effect event it reads the newest hasOpened and load without being run again by them. On
  // mount hasOpened is still false, so the opening load is not doubled.
  const followRoom = useEffectEvent(() => {
    if (hasOpened) void load();
  });
  useEffect(() => followRoom(), [room?.showQA]);

  // A null message becomes an empty action, which matches neither list. A like brings its own data
  // and needs no new load; a change does.
  const hear = (message: Message) => {
    const { action = '', questionLike } = message ?? {};
    if (LIKES.includes(action) && questionLike) likes.add(questionLike);
    if (CHANGES.includes(action)) void load();
  };
  useJoinedObject({
    join: 'joinQuestions',
    // What the list is opened with is no news.
    objectId: hasOpened ? objectId : null,
    listeners: { updateQuestions: hear },
    load: () => void load(),
  });
  return { hasFailed, reload: open };
}
