import type { ReactNode } from 'react';

/** A long press opens the options. */
export const OptionsButton = (_: { onPress: () => void }): ReactNode => null;
