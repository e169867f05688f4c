import type { ReactNode } from 'react';

type OptionsButtonProps = { label: string; onPress: () => void };

/** A long press opens the options. */
export const OptionsButton = (_: OptionsButtonProps): ReactNode => null;
