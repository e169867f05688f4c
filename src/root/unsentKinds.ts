import type { UnsentKind } from '../app/unsent';
import { chatDrafts, chatMessages } from '../chat/sending/unsentMessages';
import { personalChanges } from '../personal/sync/personalChanges';
import { timezoneChoices } from '../profile/timezoneChoices';
import { wallDrafts, wallEntries } from '../wall/unsentWords';

/** Whatever a member can make without a network stands here, or a sign-out loses it silently. */
export const unsentKinds: UnsentKind[] = [
  personalChanges,
  chatMessages,
  chatDrafts,
  timezoneChoices,
  wallEntries,
  wallDrafts,
];
