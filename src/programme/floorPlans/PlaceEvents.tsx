/*
 * Reads the details of a place, keeps the sessions of the current programme day and turns them
 * into rows, or into an empty view when there are none. The first session that has not ended
 * reports its offset to the scroll function of the sheet around it, so that the text begins there
 * and earlier sessions stay above.
 */
import { useContext } from 'react';
import { Platform, ScrollView, StyleSheet, View } from 'react-native';
import { useEventClock } from '../../app/dates/getEventClock';
import { useMinute } from '../../app/hooks/useMinute';
import { translate } from '../../app/texts/TranslationService';
import { ImageAssets } from '../../components/images/ImageAssets';
import { ListItem } from '../../components/rows/ListItem';
import { EmptyView } from '../../components/screen/EmptyView';
import type { FloorPlanPlace } from '../../content/queries/places';
import { navigateToObject } from '../../links/navigateToObject';
import { SheetScroll } from './sheetScroll';
import { todaysSessions } from './todaysSessions';
import { usePlaceDetails } from './usePlaceDetails';

// Android's sheet takes the touches of ordinary rows.
const IN_SHEET = Platform.select({
  android: {
    isBottomSheet: true,
    // Elsewhere than on Android the select gives undefined, and spreading that into a row adds no
    // props.
    onPress: (item: { id?: string | null }) => void navigateToObject(item),
  },
});

type PlaceEventsProps = {
  data: FloorPlanPlace;
  /** Else what is around it scrolls. */
  scrollEnabled?: boolean;
  displayNoContentImage?: boolean;
};

/** What is on in a room today, from what is not over yet. */
export function PlaceEvents(props: PlaceEventsProps) {
  const { data, scrollEnabled = false, displayNoContentImage = true } = props;
  const details = usePlaceDetails(data);
  // The minute count becomes milliseconds, the unit in which the clock's instants are compared.
  const now = useMinute() * 60_000;
  const clock = useEventClock();
  const scrollTo = useContext(SheetScroll);
  // All hooks stand above this return, as their order must be the same before and after the
  // details arrive.
  if (!details) return null;
  const sessions = todaysSessions(details.sessions, clock, now);
  if (!sessions.length)
    return (
      <EmptyView
        subtitle={translate('floorPlanNoProgramItems')}
        showImage={displayNoContentImage}
        imageSource={ImageAssets.noFavorites}
        style={displayNoContentImage && styles.withPicture}
        showTapToRefresh={false}
      />
    );
  // A session that ends exactly now is over. If all are over, no row reports its offset.
  const next = sessions.find((session) => clock.instantOf(session, 'end') > now);
  const rows = sessions.map((item) => (
    <View
      key={item.id}
      onLayout={item === next ? ({ nativeEvent }) => scrollTo(nativeEvent.layout.y) : undefined}
    >
      <ListItem item={item} day={clock.programmeDayAt(now)} {...IN_SHEET} />
    </View>
  ));
  // Bare rows lie directly in the content of the scroller around them, so the y they report counts
  // from there; a wrapping view would make it count from itself.
  return scrollEnabled ? <ScrollView>{rows}</ScrollView> : rows;
}

const styles = StyleSheet.create({ withPicture: { marginTop: 100 } });
