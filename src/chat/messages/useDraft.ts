import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useKeptText } from '../../app/hooks/useKeptText';
import { draftChanged, getDraft, type WithTalk } from '../talkState';

/** What was written and not sent waits for the user to come back. */
export function useDraft(key: string) {
  const dispatch = useAppDispatch();
  const kept = useSelector((state: WithTalk) => getDraft(state, key));
  const { text, change, keep } = useKeptText(kept, (next) =>
    dispatch(draftChanged({ key, text: next })),
  );
  return { text, change, clear: () => keep('') };
}
