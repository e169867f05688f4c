import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useTimeout } from '../app/hooks/useTimeout';
import { NavigationService } from '../app/NavigationService';
import { PROGRAM_TOOLTIP, setTooltipForTabBarItem } from '../app/tooltipsState';
import type { HeaderParams } from '../components/header/headerOptions';

/** The first sessions are there before. */
const DELAY = 300;

/** Once per installation: what the tabs are for, and where the user's own programme is. */
export function useProgrammeHints(): void {
  const dispatch = useAppDispatch();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  useTimeout(() => {
    navigation.setParams({ tooltipAccountButton: true } satisfies HeaderParams);
    const tabIndex = NavigationService.getActiveTabIndex();
    if (tabIndex !== null) dispatch(setTooltipForTabBarItem(tabIndex, PROGRAM_TOOLTIP));
  }, DELAY);
}
