/*
 * Builds the header of the society's home from two values of the store, the title and the bar
 * colour. The route takes its first header from a single reading of the store; once the screen is
 * mounted, a hook follows both values through selectors and adds the search callback. Both ways go
 * through the same builder, so they agree for the same state. A separate hook ends a search when
 * no event is open any more.
 */
import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';

import { APP_NAME } from '../../app/build/properties';
import {
  getAppColors,
  getCurrentEvent,
  getSocietyId,
  getSocietySettings,
} from '../../app/selectors';
import { store, type AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { NotificationIcon } from '../../components/buttons/NotificationIcon';
import { AvatarPersonal } from '../../components/people/AvatarPersonal';
import type { HeaderOptions } from '../../components/header/headerOptions';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { getBlackOrWhiteCalculated } from '../../components/theme/colors';
import { spacing } from '../../components/theme/layout';

function getTitle(state: AppState): string {
  // Only a missing `appName` falls through to the next choice; an empty one would be kept, as `??`
  // tests for null and undefined.
  const { appName, parentId } = getSocietySettings(state);
  return appName ?? (parentId ? translate('multihomeScreenTitle') : APP_NAME);
}

/** Until the society has sent its colours, the app's own one stands for them. */
function getBarColor(state: AppState): string {
  // `primary` wins only while there is no society id and the colour is set. In the other cases the
  // bar takes `multiAppBar`.
  const { multiAppBar, primary } = getAppColors(state);
  return getSocietyId(state) || !primary ? multiAppBar : primary;
}

export const useBarColor = () => useSelector(getBarColor);

function societyHeader(title: string, barColor: string): HeaderOptions {
  // One tint, worked out from the bar colour, serves the title and both icons on the right, so
  // they change together when the bar does.
  const tintColor = getBlackOrWhiteCalculated(barColor);
  return {
    title,
    contentWidth: 'grid',
    titleColor: tintColor,
    headerStyleCustomBgColor: barColor,
    headerLeftIcons: [
      {
        id: 'search',
        name: 'search',
        placeholder: translate('searchEventsHintText'),
        searchCancelText: translate('searchEventsCancelText'),
      },
    ],
    headerRightIcons: [
      { component: NotificationIcon, props: { tintColor } },
      {
        component: AvatarPersonal,
        props: { containerStyle: { marginLeft: spacing.m }, hitSlopRight: true, tintColor },
      },
    ],
  };
}

/** The header with which the screen's route begins. */
export function firstSocietyHeader(): HeaderOptions {
  // Reads the store directly because this is no hook: the result is a snapshot and doesn't follow
  // later changes.
  const state = store.getState();
  return societyHeader(getTitle(state), getBarColor(state));
}

/** Gets every change of the search text; null and "" end the search. */
export function useSocietyHeader(onSearchTextChange: (text: string | null) => void): void {
  const title = useSelector(getTitle);
  const barColor = useBarColor();
  useNavigationScreenOptions(
    { ...societyHeader(title, barColor), onSearchTextChange, isRouteHeader: true },
    `${title} ${barColor}`,
  );
}

/** Whoever comes back from an event that a search had found starts with the tabs. */
export function useSearchEndAfterEvent(isSearching: boolean, endSearch: () => void): void {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { id: openEvent } = useSelector(getCurrentEvent);
  // As an effect event it sees the latest `isSearching` without being a dependency. Were the
  // effect to run again on that flag, a search begun with no event open would end at once.
  const end = useEffectEvent(() => {
    if (!isSearching) return;
    endSearch();
    navigation.setParams({ searchMode: false });
  });
  useEffect(() => {
    if (!openEvent) end();
  }, [openEvent]);
}
