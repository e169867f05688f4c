/*
 * Collects the institutions a member represents and the content sections of the person linked to
 * them, but only at event level. The two requests run side by side, and each fills its own state,
 * so one may fail or lag without holding up the other.
 */
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { isSameId } from '../../app/isSameId';

import { getIsEventLevel } from '../../app/selectors';
import { makeItem } from '../../content/queries/detailItem';
import type { ItemSection } from '../../content/queries/detailSections';
import { getRepresentativeOf } from '../../content/queries/queries';
import type { Institution } from '../../content/schemas';
import type { UserId } from '../../profile/usersApi';

type LinkedPerson = { id?: string | null; kind?: string | null };

/** What the open event's content says about a member. A failure leaves out its part. */
export function useEventSide(userId: UserId, personLinked?: LinkedPerson) {
  const isEventLevel = useSelector(getIsEventLevel);
  const [institutions, setInstitutions] = useState<Institution[]>([]);
  const [sections, setSections] = useState<ItemSection[]>([]);
  const { id, kind } = personLinked ?? {};

  useEffect(() => {
    if (!isEventLevel) return;
    let isOpen = true;
    // Wraps a setter so that an answer which arrives after the cleanup, on unmount or for an
    // earlier user, is dropped.
    const take =
      <Part>(set: (part: Part) => void) =>
      (part: Part) =>
        isOpen && set(part);
    getRepresentativeOf(userId).then(take(setInstitutions), () => undefined);
    // Links to a profile give the account's id as the person's.
    if (id && !isSameId(id, userId)) {
      // Depends on id and kind rather than on personLinked, whose identity may change with each
      // render.
      makeItem({ id, kind })
        .then((item) => item.sections ?? [])
        .then(take(setSections), () => undefined);
    }
    return () => {
      isOpen = false;
    };
  }, [isEventLevel, userId, id, kind]);

  return { institutions, sections };
}
