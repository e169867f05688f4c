/*
 * Chooses what fills the picture area of a broadcast: placeholders, an uploaded video, or slides
 * with a panel or a single presenter. The choice comes from getVideoArea, and without an engine it
 * is "nobody". In each case both layers are rendered and slidesInFront decides which one is
 * visible, so a switch changes props and does not swap components.
 */
import { useMemberId } from '../../components/forMembers';
import type { VideoEngine } from '../../platform/video/videoTypes';
import { NoPresenterPlaceholder } from '../video/NoPresenterPlaceholder';
import { NoSlidesPlaceholder } from '../video/NoSlidesPlaceholder';
import { SlidesContent } from '../video/SlidesContent';
import { UploadedVideoContent } from '../video/UploadedVideoContent';
import { VideoContent } from '../video/VideoContent';
import type { VirtualEventSession, VirtualEventUser } from '../virtualTypes';
import { getPanelUsers, getVideoArea, isUploadedVideoMuted } from './broadcastRules';
import { PanelGrid } from './PanelGrid';

type BroadcastLayersProps = {
  itemId: string;
  session: VirtualEventSession;
  /** Of the channel; without one nothing is on air. */
  engine: VideoEngine | undefined;
  presenter: VirtualEventUser | undefined;
  onlineParticipantsIds: number[];
  /**
   * Has an effect only while slides are shown live: it forces their placeholder.
   */
  areSlidesMissing: boolean;
  slidesInFront: boolean;
};

/** Slides and speaker, one behind the other. */
export function BroadcastLayers(props: BroadcastLayersProps) {
  const { itemId, session, engine, presenter, slidesInFront } = props;
  // Called ahead of the early returns, because hooks must run in the same order on every render.
  const ownId = useMemberId();
  const area = engine ? getVideoArea(session, presenter) : 'nobody';
  const placeholderUrl = session.presentationPlaceholderUrl ?? undefined;
  const slides = { visible: slidesInFront, placeholderUrl, agoraEngine: engine, channelId: itemId };

  if (area === 'nobody') {
    // Only the organiser's own picture says more than that nobody is there.
    const isPictureInFront = !!placeholderUrl && slidesInFront;
    // Exactly one of the two is visible. Without a picture it is the presenter's placeholder, even
    // when the slides are meant to be in front.
    return (
      <>
        <NoSlidesPlaceholder placeholderUrl={placeholderUrl} visible={isPictureInFront} />
        <NoPresenterPlaceholder visible={!isPictureInFront} />
      </>
    );
  }
  if (area === 'uploadedVideo') {
    // Both frames share these props. The slides frame keeps visible from slides, while the speaker
    // frame sets the opposite after the spread and so overrides it.
    const video = { ...slides, virtualSessionId: session.id };
    return (
      <>
        <UploadedVideoContent
          {...video}
          slidesFrame
          forceRemoteUid={presenter?.rtmpInfo?.uid}
          muted={isUploadedVideoMuted(session)}
        />
        <UploadedVideoContent {...video} speakerFrame visible={!slidesInFront} />
      </>
    );
  }
  // A missing presenter leads to the grid too, since the single video needs a user to show.
  return (
    <>
      <SlidesContent
        {...slides}
        user={presenter}
        forceMute={false}
        forceShowPlaceholder={props.areSlidesMissing}
      />
      {area === 'panel' || !presenter ? (
        <PanelGrid
          users={getPanelUsers(session, props.onlineParticipantsIds)}
          ownId={ownId}
          channelId={itemId}
          visible={!slidesInFront}
        />
      ) : (
        <VideoContent isHost user={presenter} channelId={itemId} visible={!slidesInFront} />
      )}
    </>
  );
}
