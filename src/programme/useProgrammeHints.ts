import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useTimeout } from '../app/hooks/useTimeout';
import { NavigationService } from '../app/NavigationService';
import {
  PERSONAL_PROGRAMME_TOOLTIP,
  PROGRAM_TOOLTIP,
  setTooltipForTabBarItem,
  type WithTooltips,
} from '../app/tooltipsState';
import type { HeaderParams } from '../components/header/headerOptions';

/** The first sessions are there before. */
const DELAY = 300;

/** Once per installation: what the tabs are for, and where the user's own programme is. */
export function useProgrammeHints(): void {
  const dispatch = useAppDispatch();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const tooltips = useSelector((state: WithTooltips) => state.tooltips);
  // Where there is none to show, header and tabs need not be drawn again for it.
  useTimeout(
    () => navigation.setParams({ tooltipAccountButton: true } satisfies HeaderParams),
    tooltips[PERSONAL_PROGRAMME_TOOLTIP] === false ? DELAY : null,
  );
  useTimeout(
    () => {
      const tabIndex = NavigationService.getActiveTabIndex();
      if (tabIndex !== null) dispatch(setTooltipForTabBarItem(tabIndex, PROGRAM_TOOLTIP));
    },
    tooltips[PROGRAM_TOOLTIP] ? null : DELAY,
  );
}
