import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useNetInfo } from '../../app/hooks/useNetInfo';
import { getSocietySettings } from '../../app/selectors';
import type { AppState } from '../../app/store';
import { later } from '../../components/later';
import { NotAvailableYet } from '../../components/screen/NotAvailableYet';
import { spacing } from '../../components/theme/layout';
import type { DetailItem } from '../../content/queries/detailItem';
import { getInteractivityForItem } from '../../live/getInteractivityForItem';
import { getVirtualSessionById } from '../../live/virtualState';
import { ExhibitorBoothContact } from '../booth/boothTabs';
import { hasContactFields, infoSectionsOf, linkSectionsOf, type ScheduleEntry } from './itemTabs';
import { TabbedContents } from './TabbedContents';
import { InfoTab, ResourcesTab, ScheduleTab } from './tabContents';
import type { ItemPoster } from './useItemPoster';
import { useSessionAudio } from './useSessionAudio';

type ItemTabsProps = {
  item: DetailItem;
  schedule: ScheduleEntry[];
  poster: ItemPoster;
  /** Of each list of the schedule. */
  shownRows: number;
};

const TimeslotChatCard = later(
  async () => (await import('../../chat/cards/TimeslotChatCard')).TimeslotChatCard,
);

/** Whether members can talk, and whether they can take part otherwise: vote, ask, rate, read along. */
function useInteractivity(item: DetailItem) {
  const { pravikEnabled } = useSelector(getSocietySettings);
  const { isConnected } = useNetInfo();
  const session = useSelector((state: AppState) => getVirtualSessionById(state, item.id));
  if (!pravikEnabled || !isConnected) return { hasChat: false, hasMore: false };
  const { hasVoting, hasQuestions, hasRating, hasEvaluation, hasChat } = getInteractivityForItem({
    interactivity: item.interactivity,
    kind: item.objectType?.target,
  });
  const hasCaptions = !!session?.showCaptions && session.status === 'broadcasting';
  const hasMore = hasVoting || hasQuestions || hasRating || hasEvaluation || hasCaptions;
  return { hasChat, hasMore };
}

/** Text, sessions, links and more around an object. */
export function ItemTabs({ item, schedule, poster, shownRows }: ItemTabsProps) {
  const audio = useSessionAudio(item.id);
  const { hasChat, hasMore } = useInteractivity(item);
  const hasInfo = !!item.infoObj?.text || infoSectionsOf(item).length > 0;
  const hasResources = linkSectionsOf(item).length > 0 || !!poster.url || !!audio.url;
  const contents = {
    INFO: hasInfo && <InfoTab item={item} />,
    SCHEDULE: schedule.length > 0 && <ScheduleTab entries={schedule} shown={shownRows} />,
    INTERACTIVE: (hasChat || hasMore) && (
      <View style={styles.cards}>
        {hasChat && <TimeslotChatCard itemId={item.id} />}
        {hasMore && <NotAvailableYet />}
      </View>
    ),
    RESOURCES: hasResources && <ResourcesTab item={item} audio={audio} poster={poster} />,
    CONTACT: hasContactFields(item) && (
      <ExhibitorBoothContact exhibitor={item} showBusinessCard={false} />
    ),
  };
  return <TabbedContents item={item} contents={contents} />;
}

const styles = StyleSheet.create({ cards: { gap: spacing.l, padding: spacing.l } });
