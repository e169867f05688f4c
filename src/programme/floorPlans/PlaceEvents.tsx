import { useContext } from 'react';
import { Platform, View } from 'react-native';
import { useEventClock } from '../../app/dates/getEventClock';
import { useMinute } from '../../app/hooks/useMinute';
import { translate } from '../../app/texts/TranslationService';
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
    onPress: (item: { id?: string | null }) => void navigateToObject(item),
  },
});

/** What is on in a room today, from what is not over yet. */
export function PlaceEvents({ data }: { data: FloorPlanPlace }) {
  const details = usePlaceDetails(data);
  const now = useMinute() * 60_000;
  const clock = useEventClock();
  const scrollTo = useContext(SheetScroll);
  if (!details) return null;
  const sessions = todaysSessions(details.sessions, clock, now);
  if (!sessions.length)
    return (
      <EmptyView
        subtitle={translate('floorPlanNoProgramItems')}
        showImage={false}
        showTapToRefresh={false}
      />
    );
  const next = sessions.find((session) => clock.instantOf(session, 'end') > now);
  return sessions.map((item) => (
    <View
      key={item.id}
      onLayout={item === next ? ({ nativeEvent }) => scrollTo(nativeEvent.layout.y) : undefined}
    >
      <ListItem item={item} day={clock.programmeDayAt(now)} {...IN_SHEET} />
    </View>
  ));
}
