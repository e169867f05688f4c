/*
 * Draws the member's notes as cards under headings, each with a button to edit it and one that
 * leads to what it is about. The groups come from loadNotes through usePersonalList and are
 * undefined until the first read answers; an empty list shows NothingHere. The second button takes
 * one of two ways: an appointment is looked up in the open database, and anything else goes
 * through navigateToObject.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { NavigationService } from '../../app/NavigationService';
import { getDateTimeSettingsSelector } from '../../app/selectors';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { setSnackbarMessage } from '../../app/uiState';
import { SectionHeader } from '../../components/lists/SectionHeader';
import { Container } from '../../components/screen/Container';
import { readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { DatabaseManager } from '../../content/DatabaseManager';
import { navigateToObject } from '../../links/navigateToObject';
import { copyOf } from '../../platform/objectDatabase/objectDatabase';
import { NoteCard } from '../noteEditor/NoteCard';
import { openNoteEditor } from '../noteEditor/openNoteEditor';
import { loadNotes, type Note, type NotesGroup } from '../personalLists';
import { shareMyNotes } from '../sharing/share';
import { NothingHere } from './NothingHere';
import { useListHeader } from './useListHeader';
import { usePersonalList } from './usePersonalList';

const load = async (show: (groups: NotesGroup[]) => void) => show(await loadNotes());

/** What the member has written, by what it is about. */
export function MyNotesContainer() {
  const groups = usePersonalList(load);
  const { dayMonthYearDateFormat, timeFormat } = useSelector(getDateTimeSettingsSelector);
  const share = () =>
    void shareMyNotes({ notes: groups ?? [], dayMonthYearDateFormat, timeFormat });
  // The groups are also handed over as data, beside the title and the share action, which reads
  // them when it is pressed.
  useListHeader('myNotes', groups, share);
  return (
    <Container backgroundColor={Palette.WHITE}>
      {groups?.length === 0 && <NothingHere list="notes" />}
      <ScrollView contentContainerStyle={styles.column}>
        {groups?.map(({ title, type, data }, index) => (
          // Types may share their names.
          <View key={index} style={!title && styles.nameless}>
            {!!title && <SectionHeader title={title.toUpperCase()} />}
            {data.map((note) => (
              <NoteOf key={note.objectId} note={note} type={type} />
            ))}
          </View>
        ))}
      </ScrollView>
    </Container>
  );
}

/**
 * Looks the appointment up at the tap and not at the render, so one that was deleted while the
 * list was open is noticed. No open database, no such object and a deleted one all end in the same
 * message. The details screen gets a copy of the object.
 */
function openMeeting(id: string): void {
  const meeting = DatabaseManager.getOpenInstance()?.object('Appointment', id);
  if (!meeting || meeting.deleted)
    store.dispatch(setSnackbarMessage(translate('chatAppointmentDeleted')));
  else
    NavigationService.navigate({
      screenName: 'AppointmentDetails',
      params: { appointment: copyOf(meeting) },
    });
}

function NoteOf({ note, type }: { note: Note; type: string }) {
  // The date of the note is used as the start of what it is about. Without one, the card gets no
  // timed item.
  const { objectId, contentKind: kind, content, title, date: start } = note;
  const isOfMeeting = kind === 'Appointment';
  const typeName = isOfMeeting ? translate('timeslotFirstSubtitle') : type;
  // A type named Poster fills the placeholder as poster. The trim below drops any blank left at
  // the end when the type has no name.
  const view = translate('personalNotePreviewSecondButton', undefined, [
    { key: '__type__', value: typeName.toLowerCase() },
  ]);
  // Sessions and appointments pass no picture id; other kinds pass the id of their object.
  return (
    <NoteCard
      content={content ?? ''}
      title={title ?? undefined}
      timedItem={start ? { kind, start } : undefined}
      pictureOf={kind === 'Timeslot' || isOfMeeting ? undefined : objectId}
      onEdit={() => openNoteEditor({ content: content ?? '', item: note })}
      secondButton={{
        title: view.trim(),
        onPress: () =>
          isOfMeeting ? openMeeting(objectId) : void navigateToObject({ id: objectId, kind }),
      }}
      style={styles.note}
    />
  );
}

/**
 * A group without a title has no heading, and nameless gives it space at the top instead.
 */
const styles = StyleSheet.create({
  column: { ...readableColumn, paddingBottom: spacing.xxl },
  nameless: { paddingTop: spacing.m },
  note: { paddingHorizontal: spacing.l, marginBottom: spacing.m },
});
