import { useDispatch } from 'react-redux';

import type { Dispatch } from '../store';

/** `useDispatch` that also takes thunks and answers their results. */
export const useAppDispatch = useDispatch.withTypes<Dispatch>();
