/*
 * Draws the top of a session, a programme element or a meeting: banner, badge, title, times,
 * places, buttons, sponsor and note. The main component resolves the note and the colour, then
 * hands its props on to small private parts that each work out whether they have anything to show.
 * Times and the badge come from the clock of the event given by eventId, which may differ from the
 * open one. That same difference decides whether the note is offered, both as a button and as a
 * preview.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useMinute } from '../../app/hooks/useMinute';
import { getCurrentEvent } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { Icon } from '../../components/icons/Icon';
import { ImageWithId } from '../../components/images/ImageWithId';
import { TagIcon } from '../../components/images/TagIcon';
import { useClassifierIcons } from '../../components/rows/classifierIcons';
import { NowBadge } from '../../components/sessions/NowBadge';
import { DetailsSubtitle, MediumText, XLargeText } from '../../components/text/texts';
import { readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { FONT_FAMILY_CABIN_BOLD } from '../../components/theme/textStyles';
import type { DetailItem } from '../../content/queries/detailItem';
import { getInteractivityForItem } from '../../content/queries/getInteractivityForItem';
import { useClockOf } from '../../content/useClockOf';
import { NotesPreview } from '../../personal/noteEditor/NotesPreview';
import { useItemNote, type ItemNote } from '../../personal/noteEditor/useItemNote';
import { ItemBanner } from '../banner/ItemBanner';
import type { ItemPoster } from '../item/useItemPoster';
import { NoteAction } from './NoteAction';
import { ItemPlaces } from './profileHeaders';
import { CheckInButton, hasRoom, MainButton, SaveOrRegister } from './sessionButtons';
import { useHeaderInfo } from './useHeaderInfo';

/** A session, a programme element, or a meeting, which may have a video room of its own. */
export type SessionHeaderItem = DetailItem & { isVirtual?: boolean | null };

/**
 * Everything but the item is optional, because sessions and meetings use different parts. Header,
 * for one, passes neither eventId nor onEnterVirtualRoomPress.
 */
export type VirtualHeaderProps = {
  item: SessionHeaderItem;
  dateFormat?: string;
  timeFormat?: string;
  /** Saved, or registered for. */
  isSaved?: boolean;
  /**
   * Used for plain saving only. A session that is saved by registering on a website does not call
   * it.
   */
  onSave?: () => void;
  onCheckIn?: (isCheckedIn: boolean) => void;
  /**
   * Removes the save or register button, and with it may bring the main button down into the row
   * of the note.
   */
  hideSave?: boolean;
  /** Opens a meeting's room. */
  onEnterVirtualRoomPress?: () => void;
  /**
   * Counts as true when left out, so a caller has to pass false to drop the date and time.
   */
  showDateTime?: boolean;
  posterPdf?: ItemPoster;
  /** Of a meeting: it may belong to another event than the open one. */
  eventId?: string | null;
};

/** The top of the details of a session or a meeting. */
export function VirtualHeader(props: VirtualHeaderProps) {
  const { item, showDateTime = true } = props;
  // Without a colour the title is drawn alone; with one it shares a row with a narrow bar.
  const { color, showLocation } = useHeaderInfo(item);
  // Hooks cannot be called conditionally, so the note is read even when hasNote turns out false.
  // In that case it is simply not passed on.
  const note = useItemNote(item);
  const { id: openEventId } = useSelector(getCurrentEvent);
  // Notes are kept with the open event: there nobody would look for this one.
  const hasNote = !props.eventId || props.eventId === openEventId;
  // Props are spread into Times and Buttons, so a prop added to VirtualHeaderProps reaches them
  // too. The note given to Buttons is undefined when hasNote is false, and its absence is what
  // hides the button there.
  return (
    <>
      <ItemBanner data={item} />
      <View style={styles.column}>
        <Now item={item} eventId={props.eventId} />
        {color ? (
          <View style={styles.title}>
            <View style={[styles.bar, { backgroundColor: color }]} />
            <XLargeText
              role="heading"
              aria-level={2}
              text={item.name}
              style={[styles.name, styles.beside]}
            />
          </View>
        ) : (
          <XLargeText role="heading" aria-level={2} text={item.name} style={styles.name} />
        )}
        {!!item.subNameDetail && <DetailsSubtitle text={item.subNameDetail} style={styles.near} />}
        {showDateTime && <Times {...props} />}
        {showLocation && <ItemPlaces item={item} alignSelf="flex-start" />}
        <Buttons {...props} note={hasNote ? note : undefined} />
        <Sponsor item={item} />
        {hasNote && (
          <NotesPreview
            showAddNote={false}
            content={note.text}
            onEdit={note.edit}
            title={translate('editNote')}
            style={styles.sponsor}
          />
        )}
      </View>
    </>
  );
}

/**
 * The badge for a session that is going on. It is a component of its own so that a re-render
 * caused by its hooks stays here and does not redraw the whole header.
 */
function Now({ item, eventId }: Pick<VirtualHeaderProps, 'item' | 'eventId'>) {
  // Called for its effect alone, as nothing uses a return value. The answer of isOn depends on the
  // present time, not just on the props.
  useMinute();
  // The clock can be missing, and then no badge is shown.
  const clock = useClockOf(eventId);
  return (
    clock?.isOn(item) && <NowBadge value={translate('now').toUpperCase()} style={styles.now} />
  );
}

function Times(props: VirtualHeaderProps) {
  // The default formats serve callers that pass none; Header hands over the formats from the
  // settings.
  const { item, dateFormat = 'dddd, MMM Do', timeFormat = 'HH:mm', eventId } = props;
  const clock = useClockOf(eventId);
  // Keeps the order start, end and drops an edge that is not set. With both there are two texts
  // with a dash between them; with only a start there is one text and no dash.
  const edges = (['start', 'end'] as const).filter((edge) => item[edge]);
  const times = edges.map((edge) => clock?.textOf(item, timeFormat, edge));
  // Days and hours are separate rows that can wrap, so on a narrow screen the hours move below the
  // days.
  return (
    <View style={styles.times}>
      <View style={styles.time}>
        <Icon type="material-community" name="calendar-outline" color={Palette.BLACK_87} />
        <MediumText text={clock?.daysOf(item, dateFormat)} style={styles.days} />
      </View>
      <View style={styles.time}>
        <Icon name="access-time" color={Palette.BLACK_87} />
        <MediumText text={times.join(' - ')} />
      </View>
    </View>
  );
}

/**
 * The note is optional here, and leaving it out is how VirtualHeader hides the button for it.
 */
type ButtonsProps = VirtualHeaderProps & { note?: ItemNote };

/**
 * Arranges up to four buttons in one or two rows. With a room, a save button and a note, the main
 * button gets a row of its own above the other two. With a room and a note but hideSave set and no
 * check-in, the main button and the note share the single row.
 */
function Buttons(props: ButtonsProps) {
  const { item, posterPdf, hideSave, note } = props;
  // Turned into a real boolean, since it is used both to draw the button and to choose the layout.
  const hasCheckIn = !!getInteractivityForItem(item).hasCheckin;
  // A poster is enough for a main button, even when the session has no room. This mirrors
  // MainButton, which shows the poster when no room is open.
  const hasMain = hasRoom(item) || !!posterPdf?.url;
  /** Beside the note alone there is room for it. */
  const isMainAbove = hasMain && (hasCheckIn || !hideSave);
  // MainButton appears in at most one of its two places, because both tests use isMainAbove with
  // opposite signs. The note button is small beside a check-in or main button, but beside the save
  // button alone it keeps its usual size.
  return (
    <View style={styles.buttons}>
      {isMainAbove && (
        <View style={styles.row}>
          <MainButton {...props} />
        </View>
      )}
      <View style={styles.row}>
        {hasMain && !isMainAbove && <MainButton {...props} />}
        {hasCheckIn && <CheckInButton {...props} />}
        {!hideSave && <SaveOrRegister {...props} />}
        {note && <NoteAction note={note} isSmall={hasCheckIn || (hasMain && !isMainAbove)} />}
      </View>
    </View>
  );
}

/**
 * The sponsor's name, followed by a logo and the icons of the classifiers in one wrapping row.
 */
function Sponsor({ item }: { item: SessionHeaderItem }) {
  const { icons } = useClassifierIcons(item);
  const sponsor = item.sponsor?.name;
  // Decided by the name and the icons alone: an item that has only an image shows nothing here.
  if (!sponsor && !icons.length) return null;
  return (
    <View style={styles.sponsor}>
      {!!sponsor && <DetailsSubtitle text={`${translate('messageSponsoredBy')} ${sponsor}`} />}
      <View style={styles.icons}>
        {!!item.image && (
          <ImageWithId id={item.image} maintainAspectRatio resizeMode="contain" style={LOGO} />
        )}
        {icons.map((icon, index) => (
          <TagIcon key={index} icon={icon} />
        ))}
      </View>
    </View>
  );
}

/** Its width follows the picture. */
const LOGO = { height: 30 };

/**
 * minWidth 0 together with flex or flexShrink lets a long title or date shrink and wrap within its
 * row instead of pushing past the edge. The negative margin on icons shifts that row towards the
 * start by spacing.s.
 */
const styles = StyleSheet.create({
  column: {
    ...readableColumn,
    padding: spacing.l,
  },
  now: { marginBottom: spacing.l },
  title: { flexDirection: 'row' },
  bar: { width: 4, borderRadius: 2, marginRight: spacing.l },
  name: { fontFamily: FONT_FAMILY_CABIN_BOLD },
  beside: { flex: 1, minWidth: 0 },
  near: { marginTop: spacing.s },
  times: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.l, marginTop: 18 },
  time: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    maxWidth: '100%',
    minHeight: 32,
  },
  days: { flexShrink: 1, minWidth: 0 },
  buttons: { gap: spacing.m, marginTop: spacing.xl },
  row: { flexDirection: 'row', gap: spacing.s },
  sponsor: { gap: spacing.l, marginTop: spacing.l },
  icons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    rowGap: spacing.xs,
    marginLeft: -spacing.s,
  },
});
