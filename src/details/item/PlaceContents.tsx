/*
 * Draws what belongs to a place: its description, its exhibitor and its sessions under a heading
 * for each day. The details are read synchronously from the open database and grouped by
 * `comingDays`, both inside one memo. The first render shows a single day, and a deferred one adds
 * the rest.
 */
import { useDeferredValue, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { dayText } from '../../app/dates/eventClock';
import { useEventClock } from '../../app/dates/getEventClock';
import { getDateTimeSettingsSelector } from '../../app/selectors';
import { HTMLWrapper } from '../../components/html/HtmlWrapper';
import { GeneralList } from '../../components/lists/GeneralList';
import { ListItem } from '../../components/rows/ListItem';
import { spacing } from '../../components/theme/layout';
import { DatabaseManager } from '../../content/DatabaseManager';
import type { DetailItem } from '../../content/queries/detailItem';
import { readPlaceDetails } from '../../content/queries/places';
import type { Place } from '../../content/schemas';
import { comingDays } from './comingDays';
import { TitledPart } from './tabContents';

/** What is to be known about a room or a stand, who is there, and what happens in it. */
export function PlaceContents({ place }: { place: DetailItem & Partial<Place> }) {
  // A missing exhibitor becomes null here, so the query and the memo below see one value for it.
  const { id, exhibitorId = null, description } = place;
  const { longDateFormat = 'dddd, MMM Do' } = useSelector(getDateTimeSettingsSelector);
  const clock = useEventClock();
  const { exhibitor, days } = useMemo(() => {
    const database = DatabaseManager.getOpenInstance();
    // Without an open database the place still shows its description, with no exhibitor and no
    // days.
    if (!database) return { exhibitor: null, days: [] };
    const found = readPlaceDetails(database, { id, exhibitorId });
    // The current time is taken when the memo runs, so the days stay put between renders until the
    // place, its exhibitor or the clock changes.
    return {
      exhibitor: found.exhibitor,
      days: comingDays(found.sessions, clock),
    };
  }, [id, exhibitorId, clock]);
  // The first day fills the screen; the others may come a moment later.
  const shown = useDeferredValue(days.length, 1);
  // With five days the slice gives one at first and five after the deferred render; with none it
  // gives an empty list and no headings.
  return (
    <>
      {!!description && (
        <View style={styles.text}>
          <HTMLWrapper previewMode html={description} />
        </View>
      )}
      {exhibitor && <ListItem item={exhibitor} />}
      {days.slice(0, shown).map(({ day, data }) => (
        <TitledPart key={day} title={dayText(day, longDateFormat)}>
          <GeneralList simpleList items={data} listItemProps={{ day }} />
        </TitledPart>
      ))}
    </>
  );
}

const styles = StyleSheet.create({ text: { paddingHorizontal: spacing.l } });
