import { getEventTimezoneName, getLocalTimezoneName } from '../../app/dates/dates';
import { translate } from '../../app/texts/TranslationService';
import { DropdownWithActionSheet } from '../../components/inputs/DropdownWithActionSheet';

type TimezoneChoiceProps = {
  useLocalTimezone: boolean;
  onChange: (useLocalTimezone: boolean) => void;
};

/** The device's clocks or the event's. */
export function TimezoneChoice({ useLocalTimezone, onChange }: TimezoneChoiceProps) {
  const local = `${translate('settingsTimezoneLocal')} (${getLocalTimezoneName()})`;
  const event = `${translate('settingsTimezoneEvent')} (${getEventTimezoneName()})`;
  return (
    <DropdownWithActionSheet
      label={useLocalTimezone ? local : event}
      actionTitle={translate('settingsTimezoneActionTitle')}
      options={[local, event]}
      // The third entry cancels.
      onChange={(index) => index < 2 && onChange(index === 0)}
    />
  );
}
