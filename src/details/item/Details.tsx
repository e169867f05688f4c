import { useEffect, useState } from 'react';
import {
  ScrollView,
  StyleSheet,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';

import { OBJECT_KIND } from '../../app/constants';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { translate } from '../../app/texts/TranslationService';
import { Container } from '../../components/screen/Container';
import { EmptyView } from '../../components/screen/EmptyView';
import { CONTENT_WIDTH, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import type { DetailItem } from '../../content/queries/detailItem';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';
import { useLiveSession } from '../../live/useLiveSession';
import { ExhibitorProfile } from '../booth/ExhibitorProfile';
import { Header } from '../headers/Header';
import { isBooth } from './itemTabs';
import { ItemTabs } from './ItemTabs';
import { useDetailItem } from './useDetailItem';
import { useItemPoster } from './useItemPoster';

export type DetailsProps = {
  item?: { id?: string | null; kind?: string | null };
  /** In place of `item`. */
  itemId?: string;
  onLoad?: (item: DetailItem) => void;
  /** Told whenever the object's name scrolls out of view, or back. */
  onNameHidden?: (isHidden: boolean) => void;
};

const { TIMESLOT, PROGRAM_ELEMENT, INSTITUTION } = OBJECT_KIND;
const SESSIONS: (string | null | undefined)[] = [TIMESLOT, PROGRAM_ELEMENT];

/** Tells the backend that the member looked at a session or an exhibitor. */
function useViewReport({ id, kind }: { id?: string; kind?: string | null }) {
  const dispatch = useAppDispatch();
  useEffect(() => {
    const { VIEW_EXHIBITOR, VIEW_SCHEDULE_ITEM } = GAMIFICATION.types;
    const type =
      kind === INSTITUTION ? VIEW_EXHIBITOR : kind === TIMESLOT ? VIEW_SCHEDULE_ITEM : undefined;
    if (id && type) void dispatch(trackAchievementUser(type, id));
  }, [dispatch, id, kind]);
}

/** All about one object of the event. */
export function Details({ item: given, itemId, onLoad, onNameHidden }: DetailsProps) {
  const { item, isLoading } = useDetailItem(given?.id ? given : { id: itemId });
  useLiveSession({ id: item && SESSIONS.includes(item.kind) ? item.id : undefined });
  useViewReport(item ?? {});
  useEffect(() => {
    if (item) onLoad?.(item);
  }, [item, onLoad]);
  return (
    <Container backgroundColor={Palette.WHITE}>
      {!!item && isBooth(item) && <ExhibitorProfile key={item.id} exhibitor={item} />}
      {!!item && !isBooth(item) && <Page key={item.id} item={item} onNameHidden={onNameHidden} />}
      {!item && !isLoading && (
        <EmptyView title={translate('screenErrorMessage')} showTapToRefresh={false} />
      )}
    </Container>
  );
}

const FIRST_ROWS = 10;
const MORE_ROWS = 6;
/** Distance to the end of the page at which a long schedule grows. */
const NEAR_END = 250;

type PageProps = Pick<DetailsProps, 'onNameHidden'> & { item: DetailItem };

function Page({ item, onNameHidden }: PageProps) {
  const { poster, counter } = useItemPoster(item);
  const [headerHeight, setHeaderHeight] = useState(Infinity);
  const [isNameHidden, setIsNameHidden] = useState(false);
  const [shownRows, setShownRows] = useState(FIRST_ROWS);

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const isHidden = contentOffset.y >= headerHeight;
    if (isHidden !== isNameHidden) {
      setIsNameHidden(isHidden);
      onNameHidden?.(isHidden);
    }
    const left = contentSize.height - layoutMeasurement.height - contentOffset.y;
    if (left < NEAR_END) setShownRows((rows) => rows + MORE_ROWS);
  };
  return (
    <ScrollView onScroll={onScroll} scrollEventThrottle={16}>
      <View onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}>
        <Header data={item} posterPdf={poster} />
      </View>
      {counter}
      <View style={styles.column}>
        <ItemTabs item={item} poster={poster} shownRows={shownRows} />
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  column: {
    width: '100%',
    maxWidth: CONTENT_WIDTH + 2 * spacing.l,
    alignSelf: 'center',
    paddingBottom: spacing.xxl,
  },
});
