import { StyleSheet, View } from 'react-native';
import { getAbsoluteDate, getLocalizedDate, getUtcToSelectedTimezone } from '../../app/dates/dates';
import { getCurrentEvent } from '../../app/selectors';
import { store } from '../../app/store';
import { LargeText, MediumText } from '../text/texts';
import { Palette } from '../theme/palette';
import { FONT_FAMILY_SYSTEM } from '../theme/textStyles';

type DateTimeProps = {
  /** In UTC. */
  date: string | Date;
  dateFormat?: string;
  timeFormat?: string;
  tintColor?: string;
  /** In the device's time, unless the event shows true UTC dates. */
  localDate?: boolean;
  /** A true instant, whatever the event stores. */
  isInstant?: boolean;
};

/** A date over a time, by the open event's rules. */
export function DateTime(props: DateTimeProps) {
  const { date, dateFormat = 'ddd DD', timeFormat = 'HH:mm', localDate = true } = props;
  const color = props.tintColor ?? Palette.BLACK_38;
  const { hasStudioReleases } = getCurrentEvent(store.getState());
  const deviceRule = localDate ? getLocalizedDate : getAbsoluteDate;
  const format = hasStudioReleases || props.isInstant ? getUtcToSelectedTimezone : deviceRule;
  return (
    <View>
      <MediumText text={format(date, dateFormat)} style={{ color }} />
      <LargeText text={format(date, timeFormat)} style={[styles.time, { color }]} />
    </View>
  );
}

const styles = StyleSheet.create({ time: { fontFamily: FONT_FAMILY_SYSTEM, fontSize: 18 } });
