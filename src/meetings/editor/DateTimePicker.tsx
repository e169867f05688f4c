/*
 * Lets a member turn three wheels for day, hour and minute and hands the result over on Select.
 * The choice is kept here until then, so closing the panel changes nothing for the caller. Each
 * turn builds a full moment from the current one, and what lies before the minimum is replaced by
 * the minimum. The list of days is fixed when the picker opens, so the positions on the day wheel
 * keep their meaning while it turns.
 */
import type { Moment } from 'moment-timezone';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { getDateTimeSettingsSelector } from '../../app/selectors';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { ModalPanel } from '../../components/prompts/ModalPanel';
import { radii, spacing } from '../../components/theme/layout';
import { useTheme } from '../../components/theme/ThemeProvider';
import { Wheel } from './Wheel';

type DateTimePickerProps = {
  label: string;
  value: Moment;
  /**
   * May itself be chosen. Without it, the days start a fixed span before the value.
   */
  minimum?: Moment;
  onSelect: (value: Moment) => void;
  /** Gone without a choice. */
  onClose: () => void;
};

/**
 * With these two the value's own day stands at index 30 and the last day is 119 days after it. A
 * minimum inside those 30 days makes the list start later and so reach further.
 */
const DAYS_BEFORE = 30;
const DAYS = 150;

/**
 * The position is the value: upTo(3) gives 00, 01 and 02. The hour and minute wheels rely on this
 * and use their index as the time.
 */
const upTo = (count: number) =>
  Array.from({ length: count }, (_, index) => String(index).padStart(2, '0'));
const HOURS = upTo(24);
const MINUTES = upTo(60);

/**
 * Decides whether a turn is kept. With a minimum of 10:30 and a value of 11:15, turning the hour
 * to 10 gives 10:15, which is too early, so the value becomes 10:30.
 */
const isSameOrLater = (one: Moment, other?: Moment) => !other || !one.isBefore(other);

/** Days near the value, from the earliest one that may be chosen. */
function useDays(value: Moment, minimum?: Moment): Moment[] {
  // State instead of a plain value, because a new moment on a later render would otherwise build
  // the days anew.
  const [first] = useState(() => {
    // Cloned first, as startOf and subtract change a moment in place and would move the caller's
    // value.
    const earliest = value.clone().startOf('day').subtract(DAYS_BEFORE, 'days');
    const firstAllowed = minimum?.clone().startOf('day');
    return firstAllowed?.isAfter(earliest) ? firstAllowed : earliest;
  });
  return useMemo(
    () => Array.from({ length: DAYS }, (_, index) => first.clone().add(index, 'days')),
    [first],
  );
}

/** Asks for a date and a time. */
export function DateTimePicker(props: DateTimePickerProps) {
  const { label, minimum, onSelect, onClose } = props;
  const { pickerDateFormat = 'ddd, D MMM' } = useSelector(getDateTimeSettingsSelector);
  const { contrast } = useTheme().colors;
  const [value, setValue] = useState(props.value);
  const days = useDays(props.value, minimum);
  const dayTexts = useMemo(
    () => days.map((day) => day.format(pickerDateFormat)),
    [days, pickerDateFormat],
  );
  // A new value each time, so that a wheel turns back from what is too early.
  const change = (next: Moment) => setValue(isSameOrLater(next, minimum) ? next : minimum!.clone());
  // The listed days stand at midnight, so the chosen time is carried over: 14:30 stays 14:30 on
  // another day.
  const toDay = (index: number) => {
    const time = { hour: value.hour(), minute: value.minute() };
    change(days[index].clone().set(time));
  };
  return (
    <ModalPanel isVisible label={label} onRequestClose={onClose} closesOutside>
      <View style={styles.wheels}>
        <Wheel
          label="Day"
          texts={dayTexts}
          index={days.findIndex((day) => day.isSame(value, 'day'))}
          onChange={toDay}
          style={styles.day}
        />
        <Wheel
          label="Hour"
          texts={HOURS}
          index={value.hour()}
          onChange={(hour) => change(value.clone().set({ hour }))}
          style={styles.part}
        />
        <Wheel
          label="Minute"
          texts={MINUTES}
          index={value.minute()}
          onChange={(minute) => change(value.clone().set({ minute }))}
          style={styles.part}
        />
      </View>
      <DefaultButton
        filled
        title="Select"
        tintColor={contrast}
        disableContainerDefaultStyle
        onPress={() => onSelect(value)}
      />
    </ModalPanel>
  );
}

const styles = StyleSheet.create({
  wheels: {
    flexDirection: 'row',
    marginBottom: spacing.xl,
    borderRadius: radii.m,
    overflow: 'hidden',
  },
  day: { flex: 3 },
  part: { flex: 1 },
});
