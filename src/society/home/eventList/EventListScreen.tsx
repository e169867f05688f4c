/*
 * Loads the society's full event list and shows it in sections, narrowed by a typed text and
 * chosen tags. The events, the available tags and the loading state live in the store; the text,
 * the chosen tags and the busy flag are local. Each change of the search passes through
 * eventSections, and a tap on a row opens the event under an overlay. The tag filter is a modal
 * that calls back into this screen's state.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';
import { SectionList, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';

import { NavigationService } from '../../../app/NavigationService';
import { getEventList, getEventListTags } from '../../societySelectors';
import type { AppState } from '../../../app/store';
import { useAppDispatch } from '../../../app/hooks/useAppDispatch';
import { useMinute } from '../../../app/hooks/useMinute';
import { useRetry } from '../../../app/hooks/useRetry';
import { SectionHeader } from '../../../components/lists/SectionHeader';
import { Container } from '../../../components/screen/Container';
import { useRouteParams } from '../../../app/hooks/useRouteParams';
import { useNavigationScreenOptions } from '../../../components/header/useNavigationScreenOptions';
import { NoResults } from '../../../components/screen/NoResults';
import { readableColumn, spacing } from '../../../components/theme/layout';
import { Palette } from '../../../components/theme/palette';
import { openWhileHere } from '../../../installing/opening/openWhileHere';
import { scrollingClosesKeyboard } from '../../../platform/screen/keyboard';
import { loadEventListData } from '../../societyActions';
import type { EventListEntry } from '../../societyState';
import { BusyOverlay } from '../../../components/screen/BusyOverlay';
import { NothingYet } from '../NothingYet';
import { EventRow } from './EventRow';
import { EventSearch } from './EventSearch';
import { eventSections } from './eventSections';
import { TagList } from './TagList';

const getIsLoading = ({ society }: AppState) => society.eventListLoading;
const getHasFailed = ({ society }: AppState) => !!society.eventListError;

function useEventList() {
  const dispatch = useAppDispatch();
  const events = useSelector(getEventList);
  const isLoading = useSelector(getIsLoading);
  const hasFailed = useSelector(getHasFailed);
  // The void makes load return nothing: an effect may return only a cleanup function, and a
  // promise is none.
  const load = useCallback(() => void dispatch(loadEventListData()), [dispatch]);
  useEffect(load, [load]);
  // A failure asks for another try only while no load is running.
  useRetry(hasFailed && !isLoading, load);
  // Events already held stay on screen while they are loaded again or when that fails. An empty
  // list that loaded well is not unknown either, and shows "No events".
  const isUnknown = !events.length && (isLoading || hasFailed);
  return { events, isLoading, load, isUnknown };
}

function useChosenTags() {
  const tags = useSelector(getEventListTags);
  const [chosenTags, setChosenTags] = useState<string[]>([]);
  const addTag = (tag: string) => {
    // The modal may hold a function from an older render, so the update starts from the current
    // choice. A tag chosen twice is kept once, as the chips use the tags as keys.
    setChosenTags((chosen) => (chosen.includes(tag) ? chosen : [...chosen, tag]));
    // Closes the filter modal, so each visit adds one tag.
    NavigationService.pop();
  };
  const onRemoveTag = (tag: string) =>
    setChosenTags((chosen) => chosen.filter((other) => other !== tag));
  const openFilter = () =>
    NavigationService.navigate({
      stackName: 'CommonModalStack',
      screenName: 'CommonModal',
      params: { title: 'Filter by tag', children: <TagList tags={tags} onChoose={addTag} /> },
    });
  // Spread onto EventSearch as props, so these names must match its own. Without tags the callback
  // is undefined, which hides the filter icon.
  return { chosenTags, onRemoveTag, onOpenFilter: tags.length ? openFilter : undefined };
}

/** All events of the society, the past ones too. */
export function EventListScreen() {
  const { title } = useRouteParams<'EventList'>();
  useNavigationScreenOptions({ title, useDefaultHeaderLeft: true }, title);
  const { events, isLoading, load, isUnknown } = useEventList();
  const [text, setText] = useState('');
  const tags = useChosenTags();
  const [isBusy, setIsBusy] = useState(false);
  const minute = useMinute();
  const { chosenTags } = tags;
  // The minute is turned into the milliseconds that the sections compare with. An event that ends
  // meanwhile moves to the past ones when the minute changes.
  const sections = useMemo(
    () => eventSections(events, { text, tags: chosenTags }, minute * 60_000),
    [events, text, chosenTags, minute],
  );
  const open = (event: EventListEntry) => {
    setIsBusy(true);
    // The home need not list the event.
    const entry = { ...event, id: event.id ?? event._id };
    // The overlay goes whether opening succeeds or fails.
    void openWhileHere(entry).finally(() => setIsBusy(false));
  };

  // Must stay below the hooks, which have to run in the same order on every render.
  if (isUnknown) return <NothingYet isLoading={isLoading} onRefresh={load} />;
  return (
    <Container backgroundColor={Palette.WHITE}>
      <SectionList
        sections={sections}
        keyExtractor={({ id, _id }) => id ?? _id}
        keyboardShouldPersistTaps="handled"
        {...scrollingClosesKeyboard}
        stickySectionHeadersEnabled={false}
        contentContainerStyle={styles.content}
        ListHeaderComponent={<EventSearch text={text} onChangeText={setText} {...tags} />}
        ListEmptyComponent={<NoResults title="No events" style={styles.none} />}
        renderSectionHeader={({ section }) => (
          <SectionHeader title={section.title.toUpperCase()} titleStyle={styles.heading} />
        )}
        renderItem={({ item }) => <EventRow event={item} onPress={open} setIsBusy={setIsBusy} />}
      />
      {isBusy && <BusyOverlay />}
    </Container>
  );
}

const styles = StyleSheet.create({
  content: { ...readableColumn, paddingBottom: spacing.xl },
  heading: { fontSize: 13, letterSpacing: 0.5, color: Palette.BLACK_54 },
  none: { paddingTop: 60 },
});
