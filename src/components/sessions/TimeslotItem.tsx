/*
 * Lays out one programme row: a time column, a coloured bar, the content and a save button, each
 * but the content optional. The row's main part is one touchable that opens the object, while
 * saving or registering sits beside it and takes its own presses. Times arrive as finished text;
 * `start` only decides whether there is a column and goes on to the registration. The row is
 * memoised by shallow comparison, so a new array or style object among the props draws it again.
 */
import { memo } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { OBJECT_KIND } from '../../app/constants';
import { NavigationService } from '../../app/NavigationService';
import { getTextScale } from '../../platform/screen/textSize';
import { SaveButton } from '../buttons/SaveButton';
import { Touchable } from '../buttons/Touchable';
import type { ClassifierIcon } from '../images/TagIcon';
import { LargeText, MediumText } from '../text/texts';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { FONT_FAMILY_SYSTEM } from '../theme/textStyles';
import { useTheme } from '../theme/ThemeProvider';
import { useIsTight } from '../theme/useIsTight';
import type { ContentItem } from '../rows/contentItem';
import { RegistrationButton } from './RegistrationButton';
import { NO_SLOP, rowStyles } from '../rows/rowStyles';
import { TimeslotContent, type Subtitle } from './TimeslotContent';

export type TimeslotItemProps = {
  title?: string | null;
  /** Without it the row opens and saves nothing. */
  timeslotId?: string | null;
  /** Without it the row has no time column. */
  start?: string | null;
  /**
   * Finished text, shown above the time; empty leaves the line out.
   */
  startDate?: string;
  startTime?: string;
  /** With which `startTime` was made. */
  startTimeFormat?: string;
  isNow?: boolean;
  /**
   * Draws the bar, in the theme's contrast colour unless `dividerStyle` replaces it.
   */
  showDivider?: boolean;
  showSave?: boolean;
  isSaved?: boolean | null;
  /**
   * Gets `timeslotId`, and is not called when the row has none.
   */
  onSavePress?: (id: string) => void;
  /** Called before the row opens its object. */
  onPress?: () => void;
  subtitles?: string[];
  subtitleObjects?: Subtitle[];
  /** Id of a picture above the title. */
  image?: string | null;
  icons?: ClassifierIcon[];
  /** A programme element, which has no time. */
  isPoster?: boolean;
  /** Id of the object's `Type`. */
  type?: string | null;
  /**
   * Counts only together with `registrationUrl`; with one of them missing the row keeps its
   * bookmark.
   */
  registrationRequired?: boolean | null;
  registrationUrl?: string | null;
  studioPosterPdf?: ContentItem['posterPdf'];
  style?: StyleProp<ViewStyle>;
  /** Carries the colour of the bar. */
  dividerStyle?: StyleProp<ViewStyle>;
  startDateStyle?: StyleProp<TextStyle>;
  startTimeStyle?: StyleProp<TextStyle>;
  titleStyle?: StyleProp<TextStyle>;
  subtitleStyle?: StyleProp<TextStyle>;
  nowStyle?: StyleProp<TextStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
};

/**
 * Also part of the margin of rows without a bar, so that their titles line up with the others.
 */
const BAR = 4;
/**
 * Limits the width from which the time column is worked out, so that it does not go on growing on
 * tablets.
 */
const WIDEST_PHONE = 430;

/** A row of the programme: when, what, where. */
export const TimeslotItem = memo(function TimeslotItem(props: TimeslotItemProps) {
  const { start, isPoster, showSave = true, onPress, timeslotId, showDivider } = props;
  const { contrast } = useTheme().colors;
  // A programme element has no column even if a `start` is given; its bar then moves to the row's
  // edge, outside the flow.
  const hasTime = !isPoster && !!start;
  const isTight = useIsTight();
  // `onPress` runs first and does not stop the opening. A row that wants only its own action must
  // leave out `timeslotId`, as AppointmentRow does.
  const open = () => {
    onPress?.();
    if (timeslotId) openItem(timeslotId, isPoster);
  };
  return (
    <View style={[rowStyles.row, props.style]}>
      <Touchable
        onPress={open}
        unstable_pressDelay={50}
        style={[
          rowStyles.main,
          styles.main,
          isTight && styles.wrapping,
          !showSave && rowStyles.lastPart,
        ]}
      >
        {hasTime && <StartTime {...props} />}
        {showDivider && (
          <View
            style={[
              styles.bar,
              !hasTime && styles.barAtEdge,
              { backgroundColor: contrast },
              props.dividerStyle,
            ]}
          />
        )}
        <View
          style={[
            styles.content,
            !hasTime && styles.atEdge,
            hasTime && !showDivider && styles.besideNoBar,
            props.contentContainerStyle,
          ]}
        >
          <TimeslotContent {...props} />
        </View>
      </Touchable>
      {showSave && <Save {...props} />}
    </View>
  );
});

/**
 * The kind must fit the id, as the detail screen gets nothing else about the object.
 */
export function openItem(id: string, isPoster = false) {
  const kind = isPoster ? OBJECT_KIND.PROGRAM_ELEMENT : OBJECT_KIND.TIMESLOT;
  NavigationService.navigate({ screenName: 'detail', params: { item: { id, kind } } });
}

function Save(props: TimeslotItemProps) {
  const { timeslotId, isSaved, registrationRequired, registrationUrl, onSavePress } = props;
  if (registrationRequired && registrationUrl) {
    return (
      <RegistrationButton
        id={timeslotId ?? ''}
        isSaved={!!isSaved}
        start={props.start}
        registrationUrl={registrationUrl}
      />
    );
  }
  return (
    <SaveButton
      isChecked={!!isSaved}
      onPress={() => {
        if (timeslotId) onSavePress?.(timeslotId);
      }}
      buttonStyle={rowStyles.save}
      hitSlop={NO_SLOP}
    />
  );
}

/** A 12-hour clock's AM or PM gets a line of its own. */
function timeLines(time = '', format = 'HH:MM') {
  // Only the format's length counts. 'HH:mm' has five characters and gives one line; with 'hh:mm
  // A', '09:30 AM' becomes '09:30' and 'AM'. An empty time gives no line at all.
  const lines = format.length > 5 ? [time.slice(0, 5), time.slice(5).trim()] : [time];
  return lines.filter(Boolean);
}

/** Of five digits with their distance from the title. */
const TIME_WIDTH = 56;

/** The column at the left of a row, or the line above its title. */
export function StartTime({ startDate, startTime, startTimeFormat, ...styled }: TimeslotItemProps) {
  const width = Math.min(useTheme().dimensions.width, WIDEST_PHONE);
  // A share of the width, but never less than the digits need. At 360 wide it is 70.2, at 390
  // about 64.7, and from 430 on about 71.4. With a text scale of 1.5 the minimum of 84 wins over
  // all of these.
  const column = Math.max(width * (width < 375 ? 0.195 : 0.166), TIME_WIDTH * getTextScale());
  // On a tight screen the full width, together with the wrapping of the row, pushes the title
  // below the time.
  return (
    <View style={useIsTight() ? styles.line : { width: column }}>
      {!!startDate && <MediumText text={startDate} style={[styles.date, styled.startDateStyle]} />}
      {timeLines(startTime, startTimeFormat).map((line) => (
        <LargeText
          key={line}
          text={line}
          numberOfLines={1}
          style={[styles.time, styled.startTimeStyle]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  main: { gap: 0 },
  wrapping: { flexWrap: 'wrap' },
  line: {
    width: '100%',
    flexDirection: 'row',
    alignItems: 'baseline',
    gap: spacing.s,
    marginBottom: spacing.xs,
  },
  date: { fontSize: 13, lineHeight: 18, color: Palette.BLACK_87 },
  time: {
    fontFamily: FONT_FAMILY_SYSTEM,
    fontSize: 17,
    lineHeight: 22,
    color: Palette.BLACK_87,
    fontVariant: ['tabular-nums'],
  },
  bar: { width: BAR },
  /** Titles stay on one line below each other, with a bar or without. */
  barAtEdge: { position: 'absolute', top: spacing.m, bottom: spacing.m, left: spacing.xs },
  content: { flex: 1, minWidth: 0, marginLeft: spacing.m },
  atEdge: { marginLeft: 0 },
  besideNoBar: { marginLeft: BAR + spacing.m },
});
