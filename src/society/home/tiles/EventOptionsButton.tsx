/*
 * Shows the menu of an installed event and carries out the choice. Two selectors on the event's id
 * decide what is drawn: nothing without an installation, a spinner while a removal runs, otherwise
 * the menu button. A choice reaches the caller first through onOptionPress, then its action runs
 * with code imported on demand, and onNavigationEnd closes the round.
 */
import { useSelector } from 'react-redux';

import { isEventInstalled } from '../../../app/selectors';
import type { AppState } from '../../../app/store';
import { translate } from '../../../app/texts/TranslationService';
import { useAppDispatch } from '../../../app/hooks/useAppDispatch';
import { MenuButton } from '../../../components/buttons/MenuButton';
import { SlowSpinner } from '../../../components/icons/SlowSpinner';
import { TOUCH_TARGET } from '../../../components/theme/layout';
import { Palette } from '../../../components/theme/palette';
import { isBeingRemoved } from '../../../content/removalsState';
import type { SocietyGridEntry } from '../../societyState';

type EventOptionsButtonProps = {
  data: SocietyGridEntry;
  color?: string;
  /** Gets the index of the chosen option; 0 cancels. */
  onOptionPress?: (index: number) => void;
  onNavigationEnd?: () => void;
};

/**
 * The order is fixed: index 0 is the cancel entry, and OPEN, INFO and UNINSTALL point at the rest.
 */
const options = () => [
  translate('tileDismissMenuButton'),
  translate('eventButtonOpenTitle'),
  translate('eventButtonInfoTitle'),
  translate('eventButtonRemoveTitle'),
];
const [OPEN, INFO, UNINSTALL] = [1, 2, 3];

/** What can be done with an event that is on this device. */
export function EventOptionsButton(props: EventOptionsButtonProps) {
  const { data, color, onOptionPress, onNavigationEnd } = props;
  const dispatch = useAppDispatch();
  const isInstalled = useSelector((state: AppState) => isEventInstalled(state, data.id));
  const isLeaving = useSelector((state: AppState) => isBeingRemoved(state, data.id));
  if (!isInstalled) return null;
  if (isLeaving) return <SlowSpinner style={styles.leaving} />;

  const act = async (index: number) => {
    if (index === OPEN || index === INFO) {
      const { openWhileHere } = await import('../../../installing/opening/openWhileHere');
      // The flag goes onto a copy, so the caller's entry stays as it was.
      await openWhileHere(index === INFO ? { ...data, forceDisplayInfo: true } : data);
    } else if (index === UNINSTALL && data.id) {
      const { uninstallEvent } = await import('../../../content/eventActions');
      // Not awaited, so act ends without waiting for the removal; the spinner above stands in
      // while isLeaving holds.
      dispatch(uninstallEvent(data.id));
    }
  };
  return (
    <MenuButton
      buttonIcon="more-vert"
      color={color || Palette.BLACK_87}
      title={data.name}
      accessibilityLabel={`Options for ${data.name}`}
      options={options()}
      cancelButtonIndex={0}
      destructiveButtonIndex={UNINSTALL}
      handleOptionPress={(index) => {
        onOptionPress?.(index);
        // For index 0 act does nothing, yet onNavigationEnd still runs, so whatever onOptionPress
        // began is ended.
        void act(index).finally(onNavigationEnd);
      }}
    />
  );
}

const styles = { leaving: { width: TOUCH_TARGET } } as const;
