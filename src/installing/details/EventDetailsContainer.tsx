/*
 * Connects an event's page to the store and picks the one action that fits the event's state:
 * progress, a spinner, open and remove, install, or nothing. The selectors tell whether the event
 * is installed, being installed or being removed, and choose turns that into the actions for
 * EventDetails. Installing goes through useInstallation, which gets ask from useGatePrompts; the
 * prompts are rendered beside the page.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';

import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { IS_SINGLE_EVENT } from '../../app/build/properties';
import { timeOf } from '../../app/dates/timeOf';
import { isEventInstalled } from '../../app/selectors';
import type { AppState } from '../../app/store';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useTheme } from '../../components/theme/ThemeProvider';
import { uninstallEvent } from '../../content/eventActions';
import { getInstallation } from '../../content/installing/installationsState';
import { isBeingRemoved } from '../../content/removalsState';
import type { SocietyGridEntry } from '../../society/societyState';
import { InstallButton, InstalledButtons, Waiting } from './EventButtons';
import { EventDetails } from './EventDetails';
import { InstallationWidget } from './InstallationWidget';
import { getRelease } from './release';
import { useGatePrompts } from './useGatePrompts';
import { useForgetLinked } from './useForgetLinked';
import { useInstallation } from './useInstallation';

type EventDetailsContainerProps = {
  event: SocietyGridEntry;
  /** Only to be looked at: a waiting update does not start by itself. */
  displayInfo?: boolean;
  /**
   * Blocks the buttons and also passes false to useForgetLinked.
   */
  disableGoToEvent?: boolean;
  isComingSoon?: boolean;
  /** An app for one event is on its way into it: there is nothing to choose. */
  isStarting?: boolean;
};

function useSample() {
  const { title: pageName = '' } = useRouteParams<'CommonModal'>();
  // An effect event reads the page name current at the time without making it a dependency, so a
  // changed title doesn't add a second sample.
  const take = useEffectEvent(() => {
    const value = 'event info';
    void AnalyticsService.addSample('selectionScreen', pageName, { value }, { pageName, value });
  });
  useEffect(() => take(), []);
}

export function EventDetailsContainer(props: EventDetailsContainerProps) {
  const { displayInfo = false, disableGoToEvent = false, isComingSoon = false } = props;
  // The selectors and hooks below need a string, so a missing id is filled in once here.
  const event = { ...props.event, id: props.event.id ?? '' };
  const dispatch = useAppDispatch();
  const color = useTheme().colors.mutiActionBarBtn;
  const isInstalled = useSelector((state: AppState) => isEventInstalled(state, event.id));
  const isUpdating = useSelector((state: AppState) => !!getInstallation(state, event.id));
  const isLeaving = useSelector((state: AppState) => isBeingRemoved(state, event.id));
  const size = useSelector((state: AppState) => getRelease(state, event.id).size);
  // Read once when the page mounts, so that later renders compare against the same moment and the
  // install button can't vanish while someone looks at it.
  const [now] = useState(Date.now);
  const { ask, prompts } = useGatePrompts(event, color);
  const { isBusy, install, open } = useInstallation(event, ask, displayInfo);
  useSample();
  useForgetLinked(event.id, !disableGoToEvent);

  // A removal under way blocks the buttons just as an installation does.
  const buttons = { color, disabled: disableGoToEvent, isBusy: isBusy || isLeaving };
  // The order matters. A running installation comes first, so an installed event that is updating
  // shows its progress instead of the open button. The check for a single event comes before the
  // buttons, as such an app offers no choice.
  const choose = () => {
    if (isUpdating)
      return <InstallationWidget event={event} hideCancelInstallButton={IS_SINGLE_EVENT} />;
    // Without a start or a removal this gives a falsy value, for which EventDetails leaves out the
    // whole actions box.
    if (IS_SINGLE_EVENT) return (props.isStarting || isLeaving) && <Waiting />;
    const uninstall = () => dispatch(uninstallEvent(event.id, true));
    if (isInstalled)
      return <InstalledButtons {...buttons} onOpen={() => void open()} onUninstall={uninstall} />;
    // The list of all events has many that were never made for the app.
    if (isComingSoon && timeOf(event.end) < now) return null;
    const about = { event, size, isComingSoon };
    return <InstallButton {...buttons} {...about} onInstall={() => void install()} />;
  };
  // The prompts have to be rendered whatever choose returns, since ask relies on them to put its
  // questions.
  return (
    <>
      <EventDetails event={event} color={color} actions={choose()} />
      {prompts}
    </>
  );
}
