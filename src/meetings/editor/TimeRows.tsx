/*
 * Shows the start and the end of a meeting as two rows and opens one picker for whichever is
 * tapped. The edge being picked is the only state here; the times belong to the form and go back
 * through its change function. It decides the picker's label, its value and its earliest time, and
 * which fields a choice sets.
 */
import type { Moment } from 'moment-timezone';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';

import { anHourAfter } from '../../app/dates/wallTimes';
import { getDateTimeSettingsSelector } from '../../app/selectors';
import { Touchable } from '../../components/buttons/Touchable';
import { MediumText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { DateTimePicker } from './DateTimePicker';
import type { FormValues } from './formValues';
import { IconRow } from './IconRow';

/**
 * Also the names of the two fields in the form's values, so an edge can be used to look up its
 * time.
 */
type Edge = 'start' | 'end';

type TimeRowsProps = {
  values: FormValues;
  change: (changes: Partial<FormValues>) => void;
};

const LABELS = { start: 'Start', end: 'End' };

/** A new start takes the end with it. */
export function TimeRows({ values, change }: TimeRowsProps) {
  // Undefined while no picker is open. As the picker is drawn only with an edge set, it starts
  // afresh from the form's time whenever it opens.
  const [picking, setPicking] = useState<Edge>();
  // Closing first does no harm to the next line: picking keeps this render's value until the next
  // one.
  const select = (time: Moment) => {
    setPicking(undefined);
    // A new start sets both fields in one change, so the form never holds a start with an end from
    // before it. A new end leaves the start alone; the picker's minimum keeps it from being
    // earlier, though the same time is allowed.
    change(picking === 'start' ? { start: time, end: anHourAfter(time) } : { end: time });
  };
  return (
    <IconRow icon="access-time" iconType="material">
      {(['start', 'end'] as const).map((edge) => (
        <TimeRow
          key={edge}
          label={LABELS[edge]}
          time={values[edge]}
          onPress={() => setPicking(edge)}
        />
      ))}
      {picking && (
        <DateTimePicker
          label={LABELS[picking]}
          value={values[picking]}
          minimum={picking === 'end' ? values.start : undefined}
          onSelect={select}
          onClose={() => setPicking(undefined)}
        />
      )}
    </IconRow>
  );
}

type TimeRowProps = { label: string; time: Moment; onPress: () => void };

function TimeRow({ label, time, onPress }: TimeRowProps) {
  const formats = useSelector(getDateTimeSettingsSelector);
  // The formats apply when the event's settings name none: a time then reads like "Wed, 12 May"
  // and "10:30".
  const { pickerDateFormat = 'ddd, D MMM', timeFormat = 'HH:mm' } = formats;
  const [day, hour] = [time.format(pickerDateFormat), time.format(timeFormat)];
  return (
    <Touchable onPress={onPress} style={styles.row}>
      <MediumText text={label} style={styles.label} />
      <MediumText text={day} style={styles.day} />
      <MediumText text={hour} />
    </Touchable>
  );
}

/**
 * The least width of the labels lines up the days of both rows, and the day takes the free space,
 * which pushes the hour to the right.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    minHeight: 56,
  },
  label: { minWidth: 40, color: Palette.BLACK_60 },
  day: { flex: 1, minWidth: 0 },
});
