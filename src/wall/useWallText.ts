/*
 * Binds one wall field to the store: the key is built for the event open now, the text under it
 * goes to useKeptText, and what that hook writes goes back under the same key.
 */
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useKeptText } from '../app/hooks/useKeptText';
import { getCurrentEvent } from '../app/selectors';
import type { AppState } from '../app/store';
import { getWallText, wallTextChanged } from './wallDraftsState';

/** What stands in one of the wall's fields in the open event. */
export function useWallText(getKey: (eventId: string) => string) {
  const dispatch = useAppDispatch();
  const key = getKey(useSelector(getCurrentEvent).id);
  const kept = useSelector((state: AppState) => getWallText(state, key));
  return useKeptText(kept, (text) => dispatch(wallTextChanged({ key, text })));
}
