import { useSyncExternalStore, type ReactNode } from 'react';

import { dataOwner } from '../platform/storage/dataOwner';
import { OtherTab } from './OtherTab';

/** Shows the app where no other tab of the browser has its data. */
export function OneTab({ children }: { children: ReactNode }) {
  const isHere = useSyncExternalStore(dataOwner.listen, dataOwner.isHere, dataOwner.isHere);
  return isHere === false ? <OtherTab /> : isHere && children;
}
