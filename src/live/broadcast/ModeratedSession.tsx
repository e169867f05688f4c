/*
 * Combines what the store knows of a session with the streams now in its channel, and shows the
 * result as a video stage above tabs. The broadcast hook yields the engine and the online ids;
 * presenter, panel and missing slides are worked out from these and the session on each render. A
 * closed session, or the member's own id among the streams, becomes the reason handed to the way
 * out. Which of slides and video is in front is state kept here, because both the button on the
 * video and the tabs change it.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import type { ParamsOf } from '../../app/routes';
import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { useMemberId } from '../../components/forMembers';
import { Container } from '../../components/screen/Container';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';
import { ChannelNotice } from '../video/ChannelNotice';
import { PresenterContainer } from '../video/PresenterContainer';
import { RoomLayout } from '../video/RoomLayout';
import { SessionFollower } from '../video/SessionFollower';
import { useRoomHeader } from '../video/useRoomHeader';
import { useRoomVisit } from '../video/useRoomVisit';
import { useVirtualForceSharingMedia } from '../video/useVirtualForceSharingMedia';
import { useWayOut } from '../video/useWayOut';
import { VirtualBanner } from '../video/VirtualBanner';
import { getVirtualSessionById } from '../virtualState';
import type { VirtualEventSession } from '../virtualTypes';
import { BroadcastLayers } from './BroadcastLayers';
import { BroadcastTabs } from './BroadcastTabs';
import { areSlidesMissing, getPanelUsers, getPresenter } from './broadcastRules';
import { useBroadcast } from './useBroadcast';

/**
 * A constant keeps the same identity from render to render while the store has no such session.
 * Its status is undefined, so the room then counts as neither on air nor closed.
 */
const NOT_LOADED: VirtualEventSession = {};

function useJoinAchievement(itemId: string) {
  const dispatch = useAppDispatch();
  const { JOIN_VIRTUAL_SESSION } = GAMIFICATION.types;
  const track = useEffectEvent(() => dispatch(trackAchievementUser(JOIN_VIRTUAL_SESSION, itemId)));
  // Runs once per mount, and as `Room` is keyed by its id, that means once for each room entered.
  // The effect event reads the id without making it a dependency.
  useEffect(() => void track(), []);
}

/** The live broadcast of a session, for its audience. */
export function ModeratedSession() {
  const { itemId = '', ...params } = useRouteParams<'ModeratedSession'>();
  // A link may lead from one room to another.
  return <Room key={itemId} {...params} itemId={itemId} />;
}

function Room({ itemId, itemTitle, sessionParams, ...times }: ParamsOf<'ModeratedSession'>) {
  const title = itemTitle ?? '';
  const session =
    useSelector((state: AppState) => getVirtualSessionById(state, itemId)) ?? NOT_LOADED;
  const isOnAir = session.status === 'broadcasting';
  const isClosed = session.status === 'closed';
  const [isPortrait, setIsPortrait] = useState(true);
  // The button's title names the view it leads to: while the slides are in front it offers the
  // video.
  const [slidesInFront, setSlidesInFront] = useState(true);
  const room = useBroadcast({ itemId, isOnAir });
  const { engine, onlineParticipantsIds: online } = room;
  const presenter = getPresenter(session, online);
  const { mediaIsShared } = useVirtualForceSharingMedia({ ...room, itemId, presenter });
  const ownId = useMemberId();
  // With own id 4711 and streams 4711 and 6002 online this is true. As long as no member is known
  // it stays false.
  const speaksElsewhere = ownId !== undefined && online.includes(ownId);

  useRoomHeader({ title: translate('virtualModeratedSessionScreenTitle'), isPortrait });
  useRoomVisit({ ...times, itemId, isBroadcasting: isOnAir });
  useJoinAchievement(itemId);
  // A closed room takes precedence over a doubled account, so only one reason is given at a time;
  // undefined gives none.
  useWayOut(
    isClosed
      ? 'virtualRoomIsClosed'
      : speaksElsewhere
        ? 'virtualModeratedDuplicatedAccount'
        : undefined,
  );

  // The presenter alone would not do for `streamerExists`: a panel member with only the microphone
  // on may be neither active nor playing a video, and is then found by `getPanelUsers` alone. An
  // uploaded video counts even with no person online.
  const video = (
    <PresenterContainer
      isBroadcasting={isOnAir}
      streamerExists={
        !!presenter || getPanelUsers(session, online).length > 0 || !!session.activeVideoId
      }
      orientationIsPortrait={isPortrait}
      onSetOrientationIsPortrait={setIsPortrait}
      onSwitchMainScreen={() => setSlidesInFront(!slidesInFront)}
      switchMainScreenButtonTitle={translate(
        slidesInFront
          ? 'virtualRoomSwitchToVideoButtonTitle'
          : 'virtualRoomSwitchToSlidesButtonTitle',
      )}
    >
      <BroadcastLayers
        {...{ itemId, session, engine, presenter, slidesInFront }}
        onlineParticipantsIds={online}
        areSlidesMissing={areSlidesMissing(presenter, online, mediaIsShared)}
      />
      <ChannelNotice {...room} onRetry={room.tryAgain} />
    </PresenterContainer>
  );
  const { showChat, showQA, showAttendees } = session;
  return (
    <Container>
      <SessionFollower id={itemId} />
      <RoomLayout
        title={title}
        isClosed={isClosed}
        isPortrait={isPortrait}
        video={video}
        banner={<VirtualBanner params={sessionParams} sessionTitle={title} />}
      >
        <BroadcastTabs
          {...{ itemId, title, showChat, showQA, showAttendees, slidesInFront }}
          onSwitch={setSlidesInFront}
        />
      </RoomLayout>
    </Container>
  );
}
