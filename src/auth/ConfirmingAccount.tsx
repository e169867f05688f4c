import { useSelector } from 'react-redux';

import { BusyOverlay } from '../components/screen/BusyOverlay';
import type { WithAuth } from './authState';

const getIsConfirming = ({ auth }: WithAuth) => auth.accountConfirmation.loading;

/** Whoever followed the letter's link sees that something is happening. */
export const ConfirmingAccount = () => useSelector(getIsConfirming) && <BusyOverlay />;
