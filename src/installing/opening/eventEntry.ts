import type { CurrentEvent } from '../../content/eventConfigurationState';
import type { SocietyGridEntry } from '../../society/societyState';

/** An event of the society's grid, and how its caller wants it opened. */
export type EventEntry = SocietyGridEntry & {
  /** Show the details although the event could open. */
  displayInfo?: boolean;
  /** Show the details as soon as the release information is there. */
  forceDisplayInfo?: boolean;
  /** Another event is open: only show the details, with their buttons off. */
  stickToInfo?: boolean;
  /** The single event's first start: install from the build's own data when offline. */
  canSkipDownload?: boolean;
};

export type KnownEvent = EventEntry & { id: string };

export const isComingSoon = ({ available, hidden }: EventEntry) => !available && !hidden;

export const toEventRecord = (entry: KnownEvent): CurrentEvent => ({
  id: entry.id,
  name: entry.name ?? '',
  legacyMenu: entry.legacyMenu ?? false,
  groupCanSignOnly: entry.groupCanSignOnly ?? null,
  hasStudioReleases: entry.hasStudioReleases ?? false,
});
