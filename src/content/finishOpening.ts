import { TIMEZONE_DIALOG_VISIBILITY } from '../app/constants';
import { ErrorService } from '../app/ErrorService';
import { featureCalls } from '../app/featureCalls';
import { PushService } from '../app/PushService';
import { getCurrentEvent, getSocietySettings, isEventInstalled } from '../app/selectors';
import type { AppState, AppThunk } from '../app/store';
import { holdTurnsUntil } from '../app/turns/turns';
import { getEventUi, toggleTimezoneDialog } from '../app/uiState';
import { whenIdle } from '../app/hooks/whenIdle';
import { getIsAuthenticated } from '../auth/authState';
import { DatabaseManager, FIRST_KINDS } from './DatabaseManager';
import {
  INSTALL_EVENT,
  setIntroPagesVisibility,
  updateFinished,
  type EventRecord,
} from './eventConfigurationState';
import { leaveEventScreen, openEventScreen, restartEventScreen } from './eventScreens';
import { readInstalledRelease } from './installedEvents';
import { installationEnded } from './installing/installationsState';
import { enterEvent } from './openEvent';
import { opensOnIntroPages } from './queries/introPages';
import { storedNews } from './queries/storedNews';
import { readEventConfiguration } from './readEventConfiguration';
import { updateUserEventInstallations } from './updateUserEventInstallations';

/** Work that an event must not wait for before it opens. */
const inBackground = (context: string, work: () => unknown): Promise<unknown> =>
  new Promise((resolve) => whenIdle(() => resolve(work()))).catch((error) =>
    ErrorService.sendCrashReport({ error, context }),
  );

const shouldUpdateUserEventInstallations = (state: AppState, eventId: string) =>
  !isEventInstalled(state, eventId) && getIsAuthenticated(state);

const countAsInstalled =
  (eventId: string): AppThunk =>
  (dispatch, getState) => {
    const isNews = shouldUpdateUserEventInstallations(getState(), eventId);
    dispatch(INSTALL_EVENT.SUCCESS({ eventId }));
    if (isNews)
      void inBackground('Tell installed events', () => dispatch(updateUserEventInstallations()));
  };

/** What an event's first screen needs: its content and its code. */
export async function prepareOpening(event: Pick<EventRecord, 'id' | 'legacyMenu'>) {
  const screens = featureCalls.loadEventScreens(event);
  const database = await DatabaseManager.getInstanceByEventId(event.id, ...FIRST_KINDS);
  await screens;
  return database;
}

export type Opening = {
  event: EventRecord;
  /** An update that was started from inside the open event. */
  internalUpdate?: boolean;
  skipEventNavigation?: boolean;
  wasInstalled?: boolean;
  /** It ends an installation or update. */
  isNew?: boolean;
  /** False once the user has gone elsewhere. */
  isWanted?: () => boolean;
};

/** The last steps of every installation, update and opening of an event. */
export const finalizeUpdate =
  (opening: Opening): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { internalUpdate = false, wasInstalled = true } = opening;
    const { isNew = false, isWanted = () => true } = opening;
    const eventId = opening.event.id;
    const isMember = getSocietySettings(getState()).pravikEnabled && getIsAuthenticated(getState());
    void inBackground('Tag event', () => PushService.addEventTag(eventId));
    const database = await prepareOpening(opening.event);
    const { release, hasStudioReleases } = await readInstalledRelease(opening.event);
    const event = { ...opening.event, hasStudioReleases };
    const config = readEventConfiguration(database, event, internalUpdate);
    const hasIntroPages = opensOnIntroPages(database, eventId);
    const news = storedNews(database, eventId);
    if (!isWanted()) return;
    // Up to the event's screen nothing waits: the one that is left would be drawn in each pause.
    if (isNew) dispatch(installationEnded({ eventId }));
    const { id: openEvent } = getCurrentEvent(getState());
    if (openEvent && openEvent !== eventId) leaveEventScreen();
    dispatch(enterEvent(event, config.strings));
    // First of all: the second action, too, makes the event count as installed.
    dispatch(countAsInstalled(eventId));
    dispatch(updateFinished({ config, eventId, currentRelease: release, news }));
    // They need the event's time zone.
    void inBackground('Update reminders', () => featureCalls.updateReminders());
    if (!internalUpdate) dispatch(setIntroPagesVisibility(hasIntroPages));
    if (internalUpdate) restartEventScreen(event, { event });
    else if (!opening.skipEventNavigation) openEventScreen(event);
    const openLink = () => featureCalls.navigateToStoredDeepLinkedObject(eventId);
    if (!hasIntroPages) holdTurnsUntil(inBackground('Open stored link', openLink));
    // Requests report their failures themselves, and say nothing of a lost network.
    const addSample = () => featureCalls.addUserAnalyticsSample().catch(() => undefined);
    if (isMember) void inBackground('User sample', addSample);
    const { HIDE, SHOW } = TIMEZONE_DIALOG_VISIBILITY;
    // Who closed the app without an answer is asked again.
    const isDecided = getEventUi(getState(), eventId).displayTimezoneDialog === HIDE;
    if (internalUpdate || (wasInstalled && isDecided)) return;
    dispatch(toggleTimezoneDialog({ eventId, displayTimezoneDialog: SHOW }));
  };

/** The last steps of an installation that nobody waits for: the event opens when it is tapped. */
export const finishUnseen =
  ({ event, wasInstalled }: Opening): AppThunk =>
  (dispatch) => {
    const eventId = event.id;
    void inBackground('Tag event', () => PushService.addEventTag(eventId));
    dispatch(installationEnded({ eventId }));
    dispatch(countAsInstalled(eventId));
    void inBackground('Update reminders', () => featureCalls.updateReminders());
    if (wasInstalled) return;
    const displayTimezoneDialog = TIMEZONE_DIALOG_VISIBILITY.NEVER;
    dispatch(toggleTimezoneDialog({ eventId, displayTimezoneDialog }));
  };
