import type { UnsentKind } from '../app/unsent';

/** Whatever a member can make without a network stands here, or a sign-out loses it silently. */
export const unsentKinds: UnsentKind[] = [];
