import { StyleSheet, View } from 'react-native';
import type { Timed } from '../../app/dates/eventClock';
import { useClockOf } from '../../content/useClockOf';
import { LargeText, MediumText } from '../text/texts';
import { Palette } from '../theme/palette';
import { FONT_FAMILY_SYSTEM } from '../theme/textStyles';

export type DateTimeProps = {
  /** What begins then; `event` unless it belongs to the open one. */
  item: Timed & { event?: string | null };
  dateFormat?: string;
  timeFormat?: string;
  tintColor?: string;
};

/** A date over a time, by the clock of the item's event. */
export function DateTime(props: DateTimeProps) {
  const { item, dateFormat = 'ddd DD', timeFormat = 'HH:mm' } = props;
  const color = props.tintColor ?? Palette.BLACK_38;
  const clock = useClockOf(item.event);
  return (
    <View>
      <MediumText text={clock?.textOf(item, dateFormat)} style={{ color }} />
      <LargeText text={clock?.textOf(item, timeFormat)} style={[styles.time, { color }]} />
    </View>
  );
}

const styles = StyleSheet.create({ time: { fontFamily: FONT_FAMILY_SYSTEM, fontSize: 18 } });
