import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { GENERATING_SCREENSHOTS } from '../../app/constants';
import { NavigationService } from '../../app/NavigationService';
import { SCREEN_TYPE } from '../../app/screenTypes';
import { getConfiguration } from '../../app/selectors';
import { store, type AppState } from '../../app/store';
import { askForPendingTimezone } from '../../app/dates/timezoneActions';
import { useTimeout } from '../../app/hooks/useTimeout';
import { loadIconNames } from '../../components/icons/IconGlyph';
import { Carousel } from '../../components/images/ImageCarousel';
import { Palette } from '../../components/theme/palette';
import { DatabaseManager } from '../../content/DatabaseManager';
import { setIntroPagesVisibility, type TabBarNavItem } from '../../content/eventConfigurationState';
import { getInstallation } from '../../content/installing/installationsState';
import { useBackKeyLeavesEvent } from '../../details/home/useBackKeyLeavesEvent';
import { IntroContainer } from '../../details/intro/IntroContainer';
import { UpdateComponent } from '../../installing/update/UpdateComponent';
import { useEventDataSync } from '../../installing/update/useEventDataSync';
import { navigateToStoredDeepLinkedObject } from '../../society/links/storedTargets';
import { pageScreen } from '../features';
import { Distributor, screenOf } from '../screens';
import { CustomBottomNavigation } from './CustomBottomNavigation';

/** The tabs below must have come up before the intro pages leave. */
const INTRO_DELAY = 500;

function closeIntro(eventId: string) {
  NavigationService.navigate({ screenName: 'EventWithoutIntro' });
  // Goes on when the shell is gone: the stored link belongs to the event, not to this screen.
  setTimeout(() => {
    store.dispatch(setIntroPagesVisibility(false));
    store.dispatch(askForPendingTimezone());
    void navigateToStoredDeepLinkedObject(eventId);
  }, INTRO_DELAY);
}

/** Below the tabs that follow an intro there is no need for a second set of them. */
function useHasTabs(showsIntro: boolean) {
  const isFocused = useIsFocused();
  const hadTabs = useRef(false);
  if (isFocused && !showsIntro) hadTabs.current = true;
  return hadTabs.current && !showsIntro;
}

/** An event opens on its tabs and its news, and most of its pages are lists. */
export const preloadFirstPages = () =>
  Promise.all([
    ...[screenOf('EventNewsFeed'), Distributor, pageScreen(SCREEN_TYPE.LIST)?.screen].map(
      (screen) => screen?.preload?.(),
    ),
    Carousel.preload(),
    loadIconNames('material-community'),
  ]);

/** Whoever presses a tab at once must not wait for the other pages. */
const PRELOAD_DELAY = 1000;

/** The first press on a tab should wait neither for the code of its page nor for its content. */
function usePreloadedTabs(tabs: TabBarNavItem[]) {
  useTimeout(() => {
    const screens = tabs.map(({ contentKind }) => pageScreen(contentKind)?.screen);
    const loads = [Distributor, ...screens].map((screen) => screen?.preload?.());
    void Promise.allSettled([...loads, DatabaseManager.getInstance()]);
  }, PRELOAD_DELAY);
}

/** An open event: its tabs, with the intro pages and the update over them. */
export function EventComponent() {
  const { introPagesVisible, currentEvent, tabBarNav } = useSelector(getConfiguration);
  const installation = useSelector((state: AppState) => getInstallation(state, currentEvent.id));
  const showsIntro = introPagesVisible && !GENERATING_SCREENSHOTS;
  const updates = !!installation && !GENERATING_SCREENSHOTS;
  const hasTabs = useHasTabs(showsIntro);
  const around = useNavigation().getParent();
  useBackKeyLeavesEvent('Event');
  useEventDataSync({ event: currentEvent });
  usePreloadedTabs(tabBarNav);
  return (
    <View style={styles.event}>
      {hasTabs && <CustomBottomNavigation />}
      {/* Modal screens over the event show their own prompt; its tabs after an intro do not. */}
      {updates && <UpdateComponent event={currentEvent} visible={around?.isFocused()} />}
      {!updates && showsIntro && (
        <IntroContainer onCloseModal={() => closeIntro(currentEvent.id)} />
      )}
    </View>
  );
}

/** The same event once its intro pages are over. */
export const EventComponentWithoutIntro = CustomBottomNavigation;

const styles = StyleSheet.create({ event: { flex: 1, backgroundColor: Palette.WHITE } });
