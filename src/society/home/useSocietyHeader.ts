import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';

import { APP_NAME } from '../../app/properties';
import { getCurrentEvent, getSocietyId } from '../../app/selectors';
import type { AppState } from '../../app/store';
import { translate } from '../../app/TranslationService';
import { NotificationIcon } from '../../components/buttons/NotificationIcon';
import { AvatarPersonal } from '../../components/people/AvatarPersonal';
import { useNavigationScreenOptions } from '../../components/screen/useNavigationScreenOptions';
import { getBlackOrWhiteCalculated } from '../../components/theme/colors';
import { spacing } from '../../components/theme/layout';
import { useTheme } from '../../components/theme/ThemeProvider';

const getTitle = ({ settings }: AppState) =>
  settings.appName ?? (settings.parentId ? translate('multihomeScreenTitle') : APP_NAME);

/** Until the society has sent its colours, the app's own one stands for them. */
export function useBarColor(): string {
  const { multiAppBar, primary } = useTheme().colors;
  return useSelector(getSocietyId) || !primary ? multiAppBar : primary;
}

/** Gets every change of the search text; null and "" end the search. */
export function useSocietyHeader(onSearchTextChange: (text: string | null) => void): void {
  const title = useSelector(getTitle);
  const { id: openEvent } = useSelector(getCurrentEvent);
  const barColor = useBarColor();
  const tintColor = getBlackOrWhiteCalculated(barColor);
  useNavigationScreenOptions(
    {
      title,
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
      onSearchTextChange,
      headerRightIcons: [
        { component: NotificationIcon },
        {
          component: AvatarPersonal,
          props: { containerStyle: { marginLeft: spacing.m }, hitSlopRight: true, tintColor },
        },
      ],
    },
    // The bell takes its colour from the open event.
    `${title} ${barColor} ${openEvent}`,
  );
}

/** Whoever comes back from an event that a search had found starts with the tabs. */
export function useSearchEndAfterEvent(isSearching: boolean, endSearch: () => void): void {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { id: openEvent } = useSelector(getCurrentEvent);
  const end = useEffectEvent(() => {
    if (!isSearching) return;
    endSearch();
    navigation.setParams({ searchMode: false });
  });
  useEffect(() => {
    if (!openEvent) end();
  }, [openEvent]);
}
