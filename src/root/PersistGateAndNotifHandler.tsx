import type { ReactNode } from 'react';
import { PersistGate } from 'redux-persist/integration/react';
import type { Persistor } from 'redux-persist';

type Props = { persistor: Persistor; children: ReactNode };

/** Draws nothing until the stored state is back. */
export function PersistGateAndNotifHandler({ persistor, children }: Props) {
  return <PersistGate persistor={persistor}>{children}</PersistGate>;
}
