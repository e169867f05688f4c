/*
 * Supplies two sources of people in the same Attendees shape, so that one list component can draw
 * either. useEventAttendees keeps an AttendeePages store for the event and redraws when it reports
 * a change; useChosenAttendees holds loaded profiles in React state and filters them on the
 * device. loadMore fetches a further page in the first and only repeats a failed load in the
 * second.
 */
import { useCallback, useEffect, useMemo, useState, useSyncExternalStore } from 'react';

import { useInSight } from '../../app/hooks/useInSight';
import { failureText } from '../../app/requests/failureText';
import { searchQueryMatchesData } from '../../app/texts/texts';
import { sortBy } from '../../platform/objectDatabase/sortBy';
import { usersApi, type FullProfile, type UserId } from '../../profile/usersApi';
import { AttendeePages, type AttendeeList } from './AttendeePages';
import type { AttendeeQuery } from './attendeesApi';

const SEARCHED = ['name', 'lastName', 'firstName', 'companyName', 'jobTitle', 'role'];

export type Attendees = AttendeeList & { loadMore(): void };

/** Infinite scroll: those who show in an event's list, page by page. The server searches. */
export function useEventAttendees(eventId: string, { search, country }: AttendeeQuery): Attendees {
  const pages = useMemo(() => new AttendeePages(eventId), [eventId]);
  // Also runs when pages is replaced, which is what loads the first page of a new event.
  useEffect(() => void pages.find({ search, country }), [pages, search, country]);
  // A tab of the event stays as long as the event is open.
  useInSight(useCallback(() => void pages.refresh(), [pages]));
  // get must return the same object until something changes, or React would render without end;
  // AttendeePages replaces its list only in show.
  const list = useSyncExternalStore(pages.subscribe, pages.get, pages.get);
  return { ...list, loadMore: () => void pages.loadMore() };
}

/** One who can't be loaded doesn't keep the others away. */
async function loadProfiles(ids: readonly UserId[]): Promise<FullProfile[]> {
  const hideAlert = true;
  const answers = await Promise.allSettled(ids.map((id) => usersApi.getUser({ id, hideAlert })));
  const found = answers.flatMap((answer) => (answer.status === 'fulfilled' ? answer.value : []));
  const failed = answers.find(({ status }) => status === 'rejected');
  // Fails only if nobody was found: one failure among three ids still gives two people, three
  // failures throw the first reason.
  if (!found.length && failed) throw (failed as PromiseRejectedResult).reason;
  return sortBy(found, 'lastName', 'firstName');
}

const LOADING = { users: [], isLoading: true, hasMore: false, error: '' };

/** Certain people, all at once. They are searched here. */
export function useChosenAttendees(ids: readonly UserId[], search: string): Attendees {
  const [list, setList] = useState<AttendeeList>(LOADING);
  const [attempt, setAttempt] = useState(0);
  // A string compares by value, so a new array with the same ids loads nothing again. The ids must
  // not be empty, as ''.split(',') gives one empty id; AttendeesList sees to that.
  const key = ids.join();
  useEffect(() => {
    // Belongs to this run of the effect. The cleanup turns it off, so a late answer for earlier
    // ids is dropped.
    let isWanted = true;
    const show = (changes: Partial<AttendeeList>) =>
      isWanted && setList({ ...LOADING, isLoading: false, ...changes });
    loadProfiles(key.split(',')).then(
      (users) => show({ users }),
      (error) => show({ error: failureText(error) }),
    );
    return () => {
      isWanted = false;
    };
  }, [key, attempt]);
  const users = useMemo(
    () =>
      search
        ? list.users.filter((user) => searchQueryMatchesData(user, search, SEARCHED))
        : list.users,
    [list.users, search],
  );
  const loadMore = () => {
    // Reaching the end of the list calls this too, and without an error there is nothing left to
    // load.
    if (!list.error) return;
    setList(LOADING);
    // The ids are unchanged, so only a new attempt number makes the effect run again.
    setAttempt(attempt + 1);
  };
  return { ...list, users, loadMore };
}
