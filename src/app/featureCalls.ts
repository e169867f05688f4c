import type { StackName } from './routes';

/**
 * Dependency inversion: what code needs of the features above it, mostly `app`, `content` and
 * `components`, and features whose imports go the other way. The root serves every call. Keep the
 * list short: first try to pass a thing in, or to move the code down.
 */
export type FeatureCalls = {
  // Accounts
  syncTimezoneChoice(eventId: string): Promise<void>;
  addUserAnalyticsSample(): Promise<void>;

  // Ways to a page or an object
  navigateToSociety(): Promise<void>;
  navigateToUrl(
    url: string,
    title?: string,
    external?: boolean,
    forcePdf?: boolean,
    inModalStack?: boolean,
  ): Promise<void>;
  navigateToObject(item: {
    id?: string | null;
    kind?: string | null;
    [field: string]: unknown;
  }): Promise<void>;
  navigateToScreen(options: {
    screenName: string;
    otherProps?: Record<string, unknown>;
    configuratorScreen?: boolean;
    checkForAccessRestriction?: boolean;
    stackName?: StackName;
  }): Promise<void>;
  navigateToStoredDeepLinkedObject(eventId: string): Promise<void>;
  /** Answers once the page is open, and calls back when the user has closed it. */
  openLinkInNativeBrowser(page: { url: string; callback?: () => void }): Promise<void>;

  /** Some of the open event can't be read. */
  tellDamage(eventId: string): Promise<void>;

  /** Answers when the code is there, or after a second: the screen itself goes on waiting for it. */
  loadEventScreens(event: { legacyMenu?: boolean | null }): Promise<unknown>;

  // Personal data
  toggleFavoriteItem(options: {
    item: { id?: string | null; kind?: string | null };
    forceFlag?: boolean;
  }): Promise<boolean | undefined>;
  syncEverything(options: {
    event: { id: string; name?: string };
    skipRealmUpdate?: boolean;
    silentMode?: boolean;
  }): Promise<void>;
  /**
   * An event is about to leave the device: what a member made there is sent, or waits for it. Answers
   * what to call once it has left.
   */
  saveFromRemoval(eventId: string): Promise<() => Promise<void>>;
  updateReminders(): Promise<void>;
  removeReminders(eventId: string): Promise<void>;

  // Meetings
  /** The form for a new meeting, with somebody or with one of a list. Signed-out users sign in. */
  openAppointmentEditor(given: {
    participant?: object;
    attendeeList?: { id: number | string }[];
  }): Promise<void>;
  /** Lets the user pick one of the event's attendees, or of a list. */
  chooseAttendee(choice: {
    title: string;
    attendeeList?: { id: number | string }[];
    onChosen: (user: { id?: number | string | null }) => void;
  }): Promise<void>;

  // News and live sessions
  getHasUnreadNotifications(): Promise<void>;
  /** The live room of a session. */
  getVirtualEventSession(itemId: string): Promise<{
    VirtualEventUsers?:
      | { uploadedPresentationUrl?: string | null; uploadedPresentationFilename?: string | null }[]
      | null;
  }>;
  /** Asks whether to leave the virtual room that holds the current screen. */
  leaveVirtualRoomRequest(callback: (leaves: boolean) => void): void;
};

const calls: Partial<FeatureCalls> = {};

export function setFeatureCalls(given: FeatureCalls): void {
  Object.assign(calls, given);
}

/** Only before the start is the list not filled in. */
export const featureCalls = new Proxy({} as FeatureCalls, {
  get: (_, name) => {
    const call = calls[name as keyof FeatureCalls];
    if (!call) throw new Error(`No feature serves the call "${String(name)}".`);
    return call;
  },
});
