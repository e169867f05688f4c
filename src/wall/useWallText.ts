import { useSelector } from 'react-redux';

import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useKeptText } from '../app/hooks/useKeptText';
import { getCurrentEvent } from '../app/selectors';
import type { AppState } from '../app/store';
import { getFieldKey, getWallText, wallTextChanged } from './wallDraftsState';
import type { SocialPost } from './wallRecords';

/** What stands in the field for a new post, or for a comment on one. */
export function useWallText(post?: SocialPost) {
  const dispatch = useAppDispatch();
  const key = getFieldKey(useSelector(getCurrentEvent).id, post);
  const kept = useSelector((state: AppState) => getWallText(state, key));
  return useKeptText(kept, (text) => dispatch(wallTextChanged({ key, text })));
}
