import type { ReactNode } from 'react';

/** Examples by name. Each is drawn as a component, so it may keep state. */
export type Examples = Record<string, () => ReactNode>;
