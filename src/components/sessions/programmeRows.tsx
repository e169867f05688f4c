/*
 * Turns programme items into rows and cards. Each variant takes its texts from useTimes, which
 * joins the row settings with what rowTimes makes of the item, and passes them on to TimeslotItem
 * or ItemCard. Sessions and programme elements can be saved and open by their id; appointments
 * open a screen of their own. StartInFront draws a start apart from its row, with the same
 * StartTime, so that the two look alike.
 */
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { setSnackbarMessage } from '../../app/uiState';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useMinute } from '../../app/hooks/useMinute';
import type { EventDatabase } from '../../content/schemas';
import { useClassifierIcons } from '../rows/classifierIcons';
import type { ContentItem } from '../rows/contentItem';
import { ItemCard } from '../cards/ItemCard';
import type { ListItemProps } from '../rows/ListItem';
import { useRowSettings } from '../rows/rowSettings';
import { rowTimes } from './rowTimes';
import { StartTime, TimeslotItem } from './TimeslotItem';
import { useContent } from '../rows/useContent';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';
import { useIsTight } from '../theme/useIsTight';

type ProgrammeRowProps = ListItemProps & { isSaved?: boolean | null; onSavePressed: () => void };

/**
 * The props go along as options for rowTimes, such as `hideStart`. Settings are spread last and
 * win where both have a field of the same name.
 */
function useTimes(props: ListItemProps) {
  const settings = useRowSettings();
  useMinute();
  const times = rowTimes(props.item, settings, props);
  return { ...times, ...settings };
}

/**
 * Leaves no stray dash: '45 min' and 'Hall A' give '45 min - Hall A', while false and 'Hall A'
 * give just 'Hall A'.
 */
const joined = (...parts: (string | false | null | undefined)[]) =>
  parts.filter(Boolean).join(' - ');

/** An item at one place has it as `place`. */
function findPlaces(database: EventDatabase, locations: NonNullable<ContentItem['locations']>) {
  // The empty text makes TimeslotRow fall back to the name in `place`.
  if (locations.length < 2) return '';
  // A place that is not found, or has no name, drops out of the list below instead of leaving an
  // empty entry.
  const places = locations.map(({ _id }) => database.object('Place', _id ?? null)?.name);
  return places.filter(Boolean).join(', ');
}

/**
 * No line without `subNameList`. The colour is passed only if the item itself is marked; otherwise
 * the empty text keeps the usual subtitle colour.
 */
const highlightedName = ({ subNameList, params }: ContentItem, highlighted: string) =>
  subNameList ? [{ text: subNameList, highlighted: params?.highlighted ? highlighted : '' }] : [];

export function TimeslotRow(props: ProgrammeRowProps) {
  const { item, locationVisible, isSaved, onSavePressed } = props;
  const { icons, color } = useClassifierIcons(item);
  const { startDate, startTime, isNow, startTimeFormat, highlighted, duration } = useTimes(props);
  // Needs `||`, since findPlaces answers with an empty text, which `??` would keep.
  const places = useContent(findPlaces, item.locations, '', 'Place') || item.place?.name;
  // A schedule child shows neither its duration nor, below, its date. If the location is hidden
  // too, the text is empty and TimeslotContent skips the line.
  const info = joined(!item.isScheduleChild && duration, locationVisible && places);
  return (
    <TimeslotItem
      timeslotId={item.id}
      title={item.name}
      start={item.start}
      startDate={item.isScheduleChild ? '' : startDate}
      startTime={startTime}
      startTimeFormat={startTimeFormat}
      isNow={isNow}
      showDivider={!!color}
      dividerStyle={{ backgroundColor: color }}
      isSaved={isSaved}
      onSavePress={onSavePressed}
      subtitleObjects={[...highlightedName(item, highlighted), { text: info }]}
      image={item.image}
      icons={icons}
      type={item.type}
      registrationRequired={item.params?.registrationRequired}
      registrationUrl={item.params?.registrationUrl}
      studioPosterPdf={item.posterPdf}
    />
  );
}

/** Where a session's row has its start: it stays there while others of that start scroll. */
export function StartInFront(props: Pick<ListItemProps, 'item' | 'day'>) {
  // `hideStart` comes after the props, so the start is worked out here even where the rows hide
  // theirs.
  const times = useTimes({ ...props, hideStart: false });
  const { width } = useTheme().dimensions;
  const isTight = useIsTight();
  // Without this an item with no start would leave a padded white box over the list.
  if (!times.startTime) return null;
  // On a tight screen the time is a line across the row, so the box must be as wide as the window
  // to cover what scrolls below it.
  return (
    <View style={[styles.start, isTight && { width }]}>
      <StartTime {...times} />
    </View>
  );
}

export function ProgrammeElementRow(props: ProgrammeRowProps) {
  const { item, isSaved, onSavePressed } = props;
  const { icons } = useClassifierIcons(item);
  const { startDate, startTime, isNow, startTimeFormat, highlighted } = useTimes(props);
  // An item without a colour gets no bar, instead of one in the theme's colour.
  const color = item.params?.color ?? '';
  return (
    <TimeslotItem
      isPoster
      timeslotId={item.id}
      title={item.name}
      startDate={startDate}
      startTime={startTime}
      startTimeFormat={startTimeFormat}
      isNow={isNow}
      showDivider={!!color}
      dividerStyle={{ backgroundColor: color }}
      isSaved={isSaved}
      onSavePress={onSavePressed}
      subtitleObjects={highlightedName(item, highlighted)}
      icons={icons}
      type={item.type}
      studioPosterPdf={item.posterPdf}
    />
  );
}

/**
 * Passes no `timeslotId`, so TimeslotItem's own opening does nothing and `open` alone decides
 * where a press leads.
 */
export function AppointmentRow(props: ListItemProps) {
  const { item } = props;
  const dispatch = useAppDispatch();
  const { duration, startDate, startTime, isNow, startTimeFormat } = useTimes(props);
  const open = () => {
    // A deleted appointment stays in the list but has no details to open, so a press only says
    // that it is gone.
    if (item.deleted) dispatch(setSnackbarMessage(translate('chatAppointmentDeleted')));
    else
      NavigationService.navigate({
        screenName: 'AppointmentDetails',
        params: { appointment: item },
      });
  };
  return (
    <TimeslotItem
      title={item.title}
      start={item.start}
      startDate={startDate}
      startTime={startTime}
      startTimeFormat={startTimeFormat}
      isNow={isNow}
      showSave={false}
      subtitles={[translate('timeslotFirstSubtitle'), joined(duration, item.location)]}
      type={item.type}
      studioPosterPdf={item.posterPdf}
      onPress={open}
    />
  );
}

export function ProgrammeCard(props: ProgrammeRowProps) {
  const { item, isSaved, onSavePressed } = props;
  const { startDate, startTime } = useTimes(props);
  return (
    <ItemCard
      item={item}
      isSaved={isSaved}
      onSavePressed={onSavePressed}
      studioPosterPdf={item.posterPdf}
      preTitle={startDate && startTime ? `${startDate}, ${startTime}` : ''}
    />
  );
}

/**
 * The white background hides the rows that scroll beneath the start.
 */
const styles = StyleSheet.create({
  start: { paddingTop: spacing.m, paddingLeft: spacing.l, backgroundColor: Palette.WHITE },
});
