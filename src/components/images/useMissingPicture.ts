import { useState } from 'react';
import { useSelector } from 'react-redux';
import { getIsOnline } from '../../app/requests/networkState';

/** Whether a picture could not be had: its place is for something else until the network is back. */
export function useMissingPicture(uri: string | null | undefined) {
  const attempt = `${useSelector(getIsOnline)} ${uri}`;
  const [failed, setFailed] = useState('');
  return {
    isMissing: failed === attempt,
    onError: () => setFailed(attempt),
    tryAgain: () => setFailed(''),
  };
}
