import { Platform } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { ListItem } from '../../components/rows/ListItem';
import { EmptyView } from '../../components/screen/EmptyView';
import type { FloorPlanPlace } from '../../content/queries/places';
import { navigateToObject } from '../../society/links/navigateToObject';
import { todaysSessions } from './todaysSessions';
import { usePlaceDetails } from './usePlaceDetails';

// Android's sheet takes the touches of ordinary rows.
const IN_SHEET = Platform.select({
  android: {
    isBottomSheet: true,
    onPress: (item: { id?: string | null }) => void navigateToObject(item),
  },
});

/** What is on in a room today. */
export function PlaceEvents({ data }: { data: FloorPlanPlace }) {
  const details = usePlaceDetails(data);
  if (!details) return null;
  const sessions = todaysSessions(details.sessions, new Date());
  if (!sessions.length)
    return (
      <EmptyView
        subtitle={translate('floorPlanNoProgramItems')}
        showImage={false}
        showTapToRefresh={false}
      />
    );
  return sessions.map((item) => <ListItem key={item.id} item={item} dailyProgram {...IN_SHEET} />);
}
