import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useRef, type ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { GENERATING_SCREENSHOTS } from '../../app/constants';
import { useTimeout } from '../../app/hooks/useTimeout';
import { NavigationService } from '../../app/NavigationService';
import { SCREEN_TYPE } from '../../app/screenTypes';
import { getConfiguration } from '../../app/selectors';
import { store, type AppState } from '../../app/store';
import { holdTurnsUntil } from '../../app/turns/turns';
import { loadIconNames } from '../../components/icons/IconGlyph';
import { Palette } from '../../components/theme/palette';
import { DatabaseManager } from '../../content/DatabaseManager';
import { setIntroPagesVisibility, type TabBarNavItem } from '../../content/eventConfigurationState';
import { getInstallation } from '../../content/installing/installationsState';
import { useBackKeyLeavesEvent } from '../../details/home/useBackKeyLeavesEvent';
import { IntroContainer } from '../../details/intro/IntroContainer';
import { UpdateComponent } from '../../installing/update/UpdateComponent';
import { navigateToStoredDeepLinkedObject } from '../../links/storedTargets';
import { useEventDataSync } from '../../personal/sync/useEventDataSync';
import { pageScreen } from '../features';
import { Distributor, screenOf } from '../screens';
import { CustomBottomNavigation } from './CustomBottomNavigation';

/** The screens below must have come up before the intro pages leave. */
const INTRO_DELAY = 500;

type Shell = {
  route: 'Event' | 'EventLegacy';
  /** The same screens once the intro pages are over. */
  routeWithoutIntro: 'EventWithoutIntro' | 'EventLegacyWithoutIntro';
  Screens: ComponentType;
};

function closeIntro(screenName: Shell['routeWithoutIntro'], eventId: string) {
  NavigationService.navigate({ screenName });
  // Goes on when the shell is gone: the stored link belongs to the event, not to this screen.
  setTimeout(() => {
    store.dispatch(setIntroPagesVisibility(false));
    holdTurnsUntil(navigateToStoredDeepLinkedObject(eventId));
  }, INTRO_DELAY);
}

/** Below the screens that follow an intro there is no need for a second set of them. */
function useHasScreens(showsIntro: boolean) {
  const isFocused = useIsFocused();
  const hadScreens = useRef(false);
  if (isFocused && !showsIntro) hadScreens.current = true;
  return hadScreens.current && !showsIntro;
}

/** What members look at first: their code comes in the same file as this. */
export const preloadFirstPages = () =>
  Promise.all(
    [
      screenOf('EventNewsFeed'),
      Distributor,
      pageScreen(SCREEN_TYPE.LIST)?.screen,
      pageScreen(SCREEN_TYPE.DAILY_PROGRAMME)?.screen,
    ].map((screen) => screen?.preload?.()),
  );

/** Large files, that these pages can do without for a moment. */
export const preloadIcons = () =>
  Promise.all([loadIconNames('material'), loadIconNames('material-community')]);

/** Whoever presses a tab at once must not wait for the other pages. */
const PRELOAD_DELAY = 1000;

/**
 * Prefetch: the first press on a tab should wait neither for the code of its page nor for its
 * content.
 */
function usePreloadedTabs(tabs: TabBarNavItem[]) {
  useEffect(() => void preloadFirstPages().catch(() => undefined), []);
  useTimeout(() => {
    const screens = tabs.map(({ contentKind }) => pageScreen(contentKind)?.screen);
    const loads = [Distributor, ...screens].map((screen) => screen?.preload?.());
    void Promise.allSettled([...loads, DatabaseManager.getInstance()]);
  }, PRELOAD_DELAY);
}

/** An open event: its screens, with the intro pages and the update over them. */
export function EventShell({ route, routeWithoutIntro, Screens }: Shell) {
  const { introPagesVisible, currentEvent } = useSelector(getConfiguration);
  const installation = useSelector((state: AppState) => getInstallation(state, currentEvent.id));
  const showsIntro = introPagesVisible && !GENERATING_SCREENSHOTS;
  const updates = !!installation && !GENERATING_SCREENSHOTS;
  const hasScreens = useHasScreens(showsIntro);
  const around = useNavigation().getParent();
  useBackKeyLeavesEvent(route);
  useEventDataSync({ event: currentEvent });
  return (
    <View style={styles.event}>
      {hasScreens && <Screens />}
      {/* Modal screens over the event show their own prompt; its screens after an intro do not. */}
      {updates && <UpdateComponent event={currentEvent} visible={around?.isFocused()} />}
      {!updates && showsIntro && (
        <IntroContainer onCloseModal={() => closeIntro(routeWithoutIntro, currentEvent.id)} />
      )}
    </View>
  );
}

export function EventComponent() {
  const { tabBarNav } = useSelector(getConfiguration);
  usePreloadedTabs(tabBarNav);
  return (
    <EventShell
      route="Event"
      routeWithoutIntro="EventWithoutIntro"
      Screens={CustomBottomNavigation}
    />
  );
}

/** The same event once its intro pages are over. */
export const EventComponentWithoutIntro = CustomBottomNavigation;

const styles = StyleSheet.create({ event: { flex: 1, backgroundColor: Palette.WHITE } });
