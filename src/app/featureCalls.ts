import type { ReactNode } from 'react';

import type { SocietyGridEntry } from '../society/societyState';

type EventRecord = { id: string; name?: string };

/**
 * What the lower floors need of a feature. The root fills it in at start-up.
 * Keep it short: first try to pass a thing in, or to move the code down.
 */
export type FeatureCalls = {
  logoutUser(context?: string): Promise<void>;
  removeTokens(): Promise<void>;
  syncEverything(options: {
    event: EventRecord;
    skipRealmUpdate?: boolean;
    silentMode?: boolean;
  }): Promise<void>;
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
    stackName?: string;
  }): Promise<void>;
  /** Answers once the page is open, and calls back when the user has closed it. */
  openLinkInNativeBrowser(page: { url: string; callback?: () => void }): Promise<void>;
  /** The live room of a session. */
  getVirtualEventSession(itemId: string): Promise<{
    VirtualEventUsers?:
      | { uploadedPresentationUrl?: string | null; uploadedPresentationFilename?: string | null }[]
      | null;
  }>;
  /** Asks whether to leave the virtual room that holds the current screen. */
  leaveVirtualRoomRequest(callback: (leaves: boolean) => void): void;
  navigateToStoredDeepLinkedObject(eventId: string): Promise<void>;
  userHasAccessToPage(options: {
    accessRestrictions?: string | number | false | null;
    showLoginAlert?: boolean;
    showGroupAlert?: boolean;
    showOnboarding?: boolean;
  }): boolean;
  toggleFavoriteItem(options: {
    itemId: string;
    forceFlag?: boolean;
  }): Promise<boolean | undefined>;
  rescheduleReminders(): Promise<void>;
  getHasUnreadNotifications(): Promise<void>;
  /** Also tells the backend. */
  updateUserSettings(changes: { useLocalTimezone?: boolean }): Promise<void>;
  removeReminders(eventId: string): Promise<void>;
  navigateToSociety(): void;
  /** Tells the backend which events are on this device. */
  updateUserEventInstallations(): Promise<void>;
  addUserAnalyticsSample(): Promise<void>;
  /** An event's details with its install, update or open button. */
  renderEventDetails(options: {
    event: SocietyGridEntry;
    displayInfo?: boolean;
    disableGoToEvent?: boolean;
    isComingSoon?: boolean;
  }): ReactNode;
  renderPage(options: { screenName: string; [prop: string]: unknown }): ReactNode;
};

const calls: Partial<FeatureCalls> = {};

export function setFeatureCalls(given: Partial<FeatureCalls>): void {
  Object.assign(calls, given);
}

export const featureCalls = new Proxy({} as FeatureCalls, {
  get: (_, name) => {
    const call = calls[name as keyof FeatureCalls];
    if (!call) throw new Error(`No feature serves the call "${String(name)}".`);
    return call;
  },
});
