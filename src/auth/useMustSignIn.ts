import { useSelector } from 'react-redux';

import { IS_SINGLE_EVENT } from '../app/build/properties';
import { getNeedsSignIn } from '../content/singleEvent';

/** Whether nothing in the app opens to guests: its one event asks for an account. */
export const useMustSignIn = () => useSelector(getNeedsSignIn) && IS_SINGLE_EVENT;
