/*
 * Tells the personal area how many entries the member's lists have and whether the open event
 * offers check-ins at all. Both hooks wait for asynchronous reads, and both guard against answers
 * that come too late.
 */
import { useCallback, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';

import { getCurrentEvent } from '../../app/selectors';
import { getIsAuthenticated } from '../../auth/authState';
import { receiveAcceptedMeetings } from '../../meetings/invitations';
import { getOneItemWithCheckin } from '../getOneItemWithCheckin';
import { getPersonalSectionItemsCount, type PersonalCounts } from '../personalCounts';
import { useReadInFront } from '../useReadInFront';

const NOTHING: PersonalCounts = {
  myNotesNumber: 0,
  myFavoritesNumber: 0,
  myProgrammeItemsNumber: 0,
  myCheckinsNumber: 0,
};

/** How much the member's lists hold, read again whenever the screen comes to the front. */
export function usePersonalCounts(): PersonalCounts {
  const { id } = useSelector(getCurrentEvent);
  const isAuthenticated = useSelector(getIsAuthenticated);
  const [counts, setCounts] = useState(NOTHING);
  const count = useCallback(
    async (isInFront: () => boolean) => {
      if (!id) return;
      // Drops a result that arrives when the screen is no longer in front.
      const show = (counted: PersonalCounts) => isInFront() && setCounts(counted);
      // Shows what is stored first, so the numbers don't wait for the meetings; a second count
      // follows only if receiving them reports something.
      show(await getPersonalSectionItemsCount());
      // Meetings that others have called off or moved come when they can.
      if (isAuthenticated && (await receiveAcceptedMeetings()))
        show(await getPersonalSectionItemsCount());
    },
    [id, isAuthenticated],
  );
  useReadInFront(count);
  return counts;
}

export function useOffersCheckin(): boolean {
  const { id } = useSelector(getCurrentEvent);
  // Holds the event's id, not a boolean: after a switch from event A to B, the stored A no longer
  // matches, so the answer is false at once without a reset.
  const [offering, setOffering] = useState<string>();
  useEffect(() => {
    if (id) void getOneItemWithCheckin().then((offers) => offers && setOffering(id));
  }, [id]);
  return !!id && offering === id;
}
