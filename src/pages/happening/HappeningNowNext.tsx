import { useFocusEffect } from '@react-navigation/native';
import { memo, useCallback, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useEventClock } from '../../app/dates/getEventClock';
import { ErrorService } from '../../app/ErrorService';
import { useMinute } from '../../app/hooks/useMinute';
import { translate } from '../../app/texts/TranslationService';
import { ImageAssets } from '../../components/images/ImageAssets';
import { GeneralList } from '../../components/lists/GeneralList';
import { Container } from '../../components/screen/Container';
import { EmptyView } from '../../components/screen/EmptyView';
import { SmallText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { loadHappeningEvents } from '../../content/queries/programmeQueries';
import type { Page, Timeslot } from '../../content/schemas';

async function readHappening({ params }: Page): Promise<Timeslot[]> {
  const typeIds = (params?.sections ?? []).flatMap(({ typeId }) => typeId ?? []);
  const { offset, filterClassifierId } = params ?? {};
  try {
    return await loadHappeningEvents({ typeIds, offset, filterClassifierId });
  } catch (error) {
    ErrorService.handleDBError({ error, context: 'load happening events' });
    return [];
  }
}

const MINUTE = 60_000;

/** The list itself finds out whether its rows tell their places. */
const locationVisibility = { calculatedOnce: false, visible: false };

/** What is on at this moment, and what begins soon; read whenever the page comes into view, and each minute. */
export const HappeningNowNext = memo(function HappeningNowNext({ data }: { data: Page }) {
  const [items, setItems] = useState<Timeslot[]>();
  const minute = useMinute();
  const clock = useEventClock();
  useFocusEffect(
    useCallback(() => {
      let isCurrent = true;
      void readHappening(data).then((found) => isCurrent && setItems(found));
      return () => {
        isCurrent = false;
      };
      // eslint-disable-next-line react-hooks/exhaustive-deps -- by then others are on
    }, [data, minute]),
  );
  const { introText, nfText } = data.params ?? {};
  return (
    <Container backgroundColor={Palette.WHITE}>
      {items?.length === 0 && <NothingOn text={nfText} />}
      {!!items?.length && (
        <GeneralList
          items={items}
          keepsStart
          listItemProps={{ day: clock.dayAt(minute * MINUTE), locationVisibility }}
          ListHeaderComponent={
            !!introText && (
              <View style={styles.intro}>
                <SmallText text={introText} />
              </View>
            )
          }
        />
      )}
    </Container>
  );
});

const NothingOn = ({ text }: { text?: string | null }) => (
  <ScrollView contentContainerStyle={styles.nothing}>
    <EmptyView
      imageSource={ImageAssets.happeningNoSessions}
      title={text || translate('personalNoFavoritesTitle')}
      showTapToRefresh={false}
    />
  </ScrollView>
);

const styles = StyleSheet.create({
  intro: { padding: spacing.l, backgroundColor: Palette.LIGHTGRAY1 },
  nothing: { flexGrow: 1, justifyContent: 'center' },
});
