/*
 * Decides which tabs an object has something to show in and builds their contents. An entry that
 * stays false stands for a tab without content, which `TabbedContents` leaves out. The conditions
 * come from the item's sections and contact fields, the schedule and poster passed in by the page,
 * the session's audio, and the store for whatever lets members take part.
 */
import { memo, useState } from 'react';
import { useSelector } from 'react-redux';

import { getNetworkInfo } from '../../app/requests/networkState';
import { getSocietySettings } from '../../app/selectors';
import type { AppState } from '../../app/store';
import { later } from '../../components/later';
import type { DetailItem } from '../../content/queries/detailItem';
import { getInteractivityForItem } from '../../content/queries/getInteractivityForItem';
import { getVirtualSessionById } from '../../live/virtualState';
import { VIRTUAL_ROOM_TYPE } from '../../live/virtualTypes';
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

/**
 * The module is imported on demand, so objects without an Interactive tab don't need it.
 */
const PravikInteractivity = later(
  async () => (await import('../../live/PravikInteractivity')).PravikInteractivity,
);

/** From then on cards stay, for a short loss of the network must not take away what is being typed. */
function useWasConnected(): boolean {
  // Only an explicit false counts as offline; a state that is not known yet passes as connected.
  const isConnected = useSelector(getNetworkInfo).isConnected !== false;
  const [wasConnected, setWasConnected] = useState(isConnected);
  // Setting state while rendering makes React render again at once, before the children. The
  // condition fails after that, so there is no loop, and nothing here sets the value back to
  // false.
  if (isConnected && !wasConnected) setWasConnected(true);
  return wasConnected;
}

/** Whether members can take part: vote, ask, rate, read along, talk. */
function useHasInteractivity(item: DetailItem): boolean {
  const { pravikEnabled } = useSelector(getSocietySettings);
  const isOffered = useWasConnected();
  // Reduced to a boolean inside the selector, so other changes to the live session don't render
  // the tabs again.
  const hasCaptions = useSelector((state: AppState) => {
    const session = getVirtualSessionById(state, item.id);
    return !!session?.showCaptions && session.status === 'broadcasting';
  });
  // Stands after the hooks, whose number and order must stay the same in each render. Captions
  // can't bring the tab back once this has returned: they are just one more reason below.
  if (!pravikEnabled || !isOffered) return false;
  const { hasVoting, hasQuestions, hasRating, hasEvaluation, hasChat } = getInteractivityForItem({
    interactivity: item.interactivity,
    kind: item.objectType?.target,
  });
  return !!(hasVoting || hasQuestions || hasRating || hasEvaluation || hasChat || hasCaptions);
}

function InteractiveTab({ item }: { item: DetailItem }) {
  const { id, name, objectType, interactivity, params } = item;
  const isBuiltIn = params?.virtualSessionType === VIRTUAL_ROOM_TYPE.BUILT_IN;
  // Keyed by the item, so that state held for one object, such as typed text, isn't carried over
  // to the next. Absent names and types become empty strings, and the session counts as virtual
  // just when it has a virtual session of the built-in room type.
  return (
    <PravikInteractivity
      key={id}
      itemId={id}
      itemName={name ?? ''}
      itemType={objectType?.target ?? ''}
      interactivity={interactivity}
      timeslotName={objectType?.singular?.toLowerCase()}
      isVirtual={!!params?.virtualSession && isBuiltIn}
    />
  );
}

/** Text, sessions, links and more around an object. */
export const ItemTabs = memo(function ItemTabs(props: ItemTabsProps) {
  const { item, schedule, poster, shownRows } = props;
  const audio = useSessionAudio(item.id);
  const hasInteractivity = useHasInteractivity(item);
  const hasInfo = !!item.infoObj?.text || infoSectionsOf(item).length > 0;
  const hasResources = linkSectionsOf(item).length > 0 || !!poster.url || !!audio.url;
  // The conditions are settled here because an element is truthy even if it later draws nothing; a
  // tab for it would then stand empty.
  const contents = {
    INFO: hasInfo && <InfoTab item={item} />,
    SCHEDULE: schedule.length > 0 && <ScheduleTab entries={schedule} shown={shownRows} />,
    INTERACTIVE: hasInteractivity && <InteractiveTab item={item} />,
    RESOURCES: hasResources && <ResourcesTab item={item} audio={audio} poster={poster} />,
    CONTACT: hasContactFields(item) && (
      <ExhibitorBoothContact exhibitor={item} showBusinessCard={false} />
    ),
  };
  return <TabbedContents item={item} contents={contents} />;
});
