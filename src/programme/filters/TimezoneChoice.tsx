/*
 * Offers the local timezone or that of the event in a dropdown, and reports the choice as a
 * boolean. It stores nothing: the value shown comes from the parent while there is a choice, and
 * from the app's settings otherwise.
 */
import { useSelector } from 'react-redux';
import { getEventTimezoneName, getLocalTimezoneName } from '../../app/dates/dates';
import { canChooseTimezone, getTimezoneSettings } from '../../app/dates/timezoneState';
import { getCurrentEvent } from '../../app/selectors';
import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { DropdownWithActionSheet } from '../../components/inputs/DropdownWithActionSheet';

type TimezoneChoiceProps = {
  useLocalTimezone: boolean;
  onChange: (useLocalTimezone: boolean) => void;
};

const getCanChoose = (state: AppState) => canChooseTimezone(state, getCurrentEvent(state).id);

/** The device's clocks or the event's. */
export function TimezoneChoice({ useLocalTimezone, onChange }: TimezoneChoiceProps) {
  const canChoose = useSelector(getCanChoose);
  // Counts only when there is no choice: the disabled dropdown then names the timezone in force,
  // whatever the draft says.
  const isLocal = useSelector(getTimezoneSettings);
  const local = `${translate('settingsTimezoneLocal')} (${getLocalTimezoneName()})`;
  // The local entry is first in the options, so index 0 reports true and index 1 false.
  const event = `${translate('settingsTimezoneEvent')} (${getEventTimezoneName()})`;
  return (
    <DropdownWithActionSheet
      disabled={!canChoose}
      label={(canChoose ? useLocalTimezone : isLocal) ? local : event}
      actionTitle={translate('settingsTimezoneActionTitle')}
      options={[local, event]}
      // The third entry cancels.
      onChange={(index) => index < 2 && onChange(index === 0)}
    />
  );
}
