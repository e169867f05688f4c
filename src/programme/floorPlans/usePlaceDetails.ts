import { useEffect, useState } from 'react';
import {
  getPlaceDetails,
  type FloorPlanPlace,
  type PlaceDetails,
} from '../../content/queries/places';

/** Nothing until they are read; then those of the place before until its own are there. */
export function usePlaceDetails({ id, exhibitorId }: FloorPlanPlace): PlaceDetails | undefined {
  const [details, setDetails] = useState<PlaceDetails>();
  useEffect(() => {
    let isShown = true;
    getPlaceDetails({ id, exhibitorId })
      // The failure has been reported; a place without details can still be looked at.
      .catch(() => ({ exhibitor: null, sessions: [] }))
      .then((found) => isShown && setDetails(found));
    return () => {
      isShown = false;
    };
  }, [id, exhibitorId]);
  return details;
}
