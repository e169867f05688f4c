/*
 * Mounts the parts of the app that belong to no single screen: password, account and privacy
 * prompts, achievements, notification handlers and the chat's connection. Three hooks run beside
 * them for as long as this component is mounted, whichever prompt is showing.
 */
import { useSelector } from 'react-redux';

import { CHAT_ENABLED } from '../app/build/properties';
import { GENERATING_SCREENSHOTS } from '../app/constants';
import { useTimezoneQuestion } from '../app/dates/useTimezoneQuestion';
import { getIsAuthenticated } from '../auth/authState';
import { ConfirmingAccount } from '../auth/ConfirmingAccount';
import { PrivacyPolicy } from '../auth/PrivacyPolicy';
import { useEventWelcome } from '../auth/useEventWelcome';
import { later } from '../components/later';
import { AchievementNotification } from '../gamification/AchievementNotification';
import { useTimeTracking } from '../gamification/useTimeTracking';
import { ExternalNotificationHandler } from '../news/push/ExternalNotificationHandler';
import { LocalNotificationHandler } from '../reminders/LocalNotificationHandler';
import { PagePasswordPrompt } from './PagePasswordPrompt';
import { StatusPlace } from './StatusPlace';

/**
 * The chat's code is behind a dynamic import, so loading this module does not load it as well;
 * `meanwhile` draws nothing in its place.
 */
const XMPPManager = later(
  async () => (await import('../chat/connection/XMPPManager')).XMPPManager,
  {
    meanwhile: () => null,
    isOptional: true,
  },
);

/** What shows above every screen, but for short messages and dialogs. */
export function Prompts() {
  const isAuthenticated = useSelector(getIsAuthenticated);
  useTimeTracking();
  useTimezoneQuestion();
  useEventWelcome();
  // While screenshots are made, neither notification handlers nor chat are mounted. Signing out
  // unmounts `XMPPManager`, since it needs `isAuthenticated`.
  return (
    <>
      <PagePasswordPrompt />
      <ConfirmingAccount />
      <PrivacyPolicy />
      <StatusPlace>
        <AchievementNotification />
      </StatusPlace>
      {!GENERATING_SCREENSHOTS && (
        <>
          <LocalNotificationHandler />
          <ExternalNotificationHandler />
          {CHAT_ENABLED && isAuthenticated && <XMPPManager />}
        </>
      )}
    </>
  );
}
