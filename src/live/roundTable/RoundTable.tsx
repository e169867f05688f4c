/*
 * Puts together the screen of a round table. The session comes from the store; seat, channel and
 * switches come from `useRoundTable`, whose result also feeds the hook for shared media. From
 * these the participants, the button bar and the video area are prepared once and then placed by
 * orientation: under the video in portrait, else inside its container. Host, participants and bar
 * wait until the channel is joined.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useRouteParams } from '../../app/hooks/useRouteParams';
import type { ParamsOf } from '../../app/routes';
import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { getDataOwner } from '../../auth/authState';
import { Container } from '../../components/screen/Container';
import { ChannelNotice } from '../video/ChannelNotice';
import { ContentSwitch } from '../video/ContentSwitch';
import { PanelBar } from '../video/PanelBar';
import { PresenterContainer } from '../video/PresenterContainer';
import { RoomLayout } from '../video/RoomLayout';
import { useRoomHeader } from '../video/useRoomHeader';
import { useRoomVisit } from '../video/useRoomVisit';
import { useVirtualForceSharingMedia } from '../video/useVirtualForceSharingMedia';
import { useWayOut } from '../video/useWayOut';
import { getVirtualSessionById } from '../virtualState';
import type { VirtualEventSession } from '../virtualTypes';
import { BottomBarController } from './BottomBarController';
import { HostLayers } from './HostLayers';
import { Participants } from './Participants';
import { getHost, getParticipants } from './tableRules';
import { useRoundTable } from './useRoundTable';

/**
 * Kept outside the component so that a session that isn't in the store yet is the same object on
 * each render. Its missing fields get their defaults in `Room`.
 */
const NOT_LOADED: VirtualEventSession = {};

/** A session's room in which everybody is seen and heard. */
export function RoundTable() {
  // `itemId` is also the key: when it changes, React unmounts the old `Room` and mounts a new one,
  // so the seat, the switches and the layout start afresh.
  const { itemId = '', ...params } = useRouteParams<'RoundTable'>();
  // A link may lead from one room to another.
  return <Room key={itemId} {...params} itemId={itemId} />;
}

/**
 * `times` is what remains of the route's params after id and title; it is only passed on to
 * `useRoomVisit`.
 */
function Room({ itemId, itemTitle, ...times }: ParamsOf<'RoundTable'>) {
  const session =
    useSelector((state: AppState) => getVirtualSessionById(state, itemId)) ?? NOT_LOADED;
  const ownId = useSelector(getDataOwner);
  const [isPortrait, setIsPortrait] = useState(true);
  // What the user has asked for, which may differ from what is shown.
  const [isSwitched, setIsSwitched] = useState(false);
  const { VirtualEventUsers: users = [], status, slidesVisible: hasSlides = false } = session;
  const isClosed = status === 'closed';
  const table = useRoundTable(itemId, session);
  const { isJoined, engine, onlineParticipantsIds: online } = table;
  // Before the join there is no presenter, even if the list already names a host, so `HostLayers`
  // draws its placeholders.
  const presenter = isJoined ? getHost(users) : undefined;
  const { mediaIsShared } = useVirtualForceSharingMedia({ ...table, itemId, presenter });
  // With `isSwitched` true and no slides the host stays in front. If the slides become visible
  // later, they come forward without another press.
  const slidesInFront = isSwitched && hasSlides;

  useRoomHeader({ title: translate('virtualRoundTableScreenTitle'), isPortrait });
  useRoomVisit({
    ...times,
    itemId,
    isBroadcasting: status === 'broadcasting',
    leaveValue: 'round-table',
  });
  // The removal is looked at first, so its text wins for a member who was removed from a room that
  // is closed as well. With neither, the hook gets false.
  useWayOut((table.isRemoved && 'virtualRoomIsKickedOff') || (isClosed && 'virtualRoomIsClosed'));

  // The own switches are handed over reversed, from muted to on, so the own tile doesn't wait for
  // the session's record to change.
  const participants = isJoined && (
    <Participants
      users={getParticipants(users, ownId)}
      {...{ itemId, ownId, online, isPortrait }}
      isOwnVideoOn={!table.isVideoMuted}
      isOwnMicrophoneOn={!table.isAudioMuted}
    />
  );
  // No `onEndCall` is passed, so the bar has just its two switches here.
  const bar = isJoined && (
    <BottomBarController
      orientationIsPortrait={isPortrait}
      agoraEngine={engine}
      isAudioMuted={table.isAudioMuted}
      isVideoMuted={table.isVideoMuted}
      onToggleMicrophone={table.setIsAudioMuted}
      onToggleVideo={table.setIsVideoMuted}
    />
  );
  // Outside portrait the participants and the bar lie in this container. Slides in front hide the
  // participants there, but the bar stays, so the member can still mute.
  const video = (
    <PresenterContainer
      isBroadcasting
      streamerExists={!!presenter}
      orientationIsPortrait={isPortrait}
      onSetOrientationIsPortrait={setIsPortrait}
      onSwitchMainScreen={() => setIsSwitched(!isSwitched)}
      switchMainScreenButtonAllowed={hasSlides}
      switchMainScreenButtonTitle={translate(
        slidesInFront
          ? 'virtualRoomSwitchToVideoButtonTitle'
          : 'virtualRoomSwitchToSlidesButtonTitle',
      )}
    >
      <HostLayers
        {...{ itemId, session, engine, online, ownId, hasSlides, slidesInFront, mediaIsShared }}
        host={presenter}
        isPortrait={isPortrait}
      />
      <ChannelNotice {...table} onRetry={table.tryAgain} />
      {!isPortrait && !slidesInFront && participants}
      {!isPortrait && bar}
    </PresenterContainer>
  );
  // The conditions on `isPortrait` are opposites, so participants and bar are never drawn twice.
  // In portrait the bar follows the layout as its sibling, outside the part that holds the
  // participants.
  return (
    <Container>
      <RoomLayout title={itemTitle ?? ''} isClosed={isClosed} isPortrait={isPortrait} video={video}>
        <PanelBar title={translate('virtualRoundTableParticipantsTabTitle')}>
          {hasSlides && <ContentSwitch slidesInFront={slidesInFront} onSwitch={setIsSwitched} />}
        </PanelBar>
        <View style={styles.fill}>{isPortrait && participants}</View>
      </RoomLayout>
      {isPortrait && bar}
    </Container>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
