/*
 * Stacks the slides and the host's picture and brings one to the front by giving both a `visible`
 * flag, instead of mounting just the one that is seen. Without a host, placeholders stand in under
 * the same flag. With a host, the ids online in the channel decide whether the slides give way to
 * their placeholder and whether another member's camera counts as on.
 */
import { translate } from '../../app/texts/TranslationService';
import type { VideoEngine } from '../../platform/video/videoTypes';
import { NoPresenterPlaceholder } from '../video/NoPresenterPlaceholder';
import { NoSlidesPlaceholder } from '../video/NoSlidesPlaceholder';
import { SlidesContent } from '../video/SlidesContent';
import { VideoContent } from '../video/VideoContent';
import { createSlidesAgoraRemoteUid } from '../videoStreamIds';
import type { VirtualEventSession, VirtualEventUser } from '../virtualTypes';
import { withoutAbsent } from './tableRules';

type HostLayersProps = {
  itemId: string;
  session: VirtualEventSession;
  engine: VideoEngine | undefined;
  /** Nobody before the room has joined its channel. */
  host: VirtualEventUser | undefined;
  ownId: number | undefined;
  /**
   * Holds user ids and is also searched for the separate id under which a host's slides are sent.
   */
  online: number[];
  hasSlides: boolean;
  slidesInFront: boolean;
  mediaIsShared: boolean | null;
  isPortrait: boolean;
};

/** The host and the slides, one behind the other. */
export function HostLayers(props: HostLayersProps) {
  const { itemId, session, engine, host, online, hasSlides, slidesInFront } = props;
  const placeholderUrl = session.presentationPlaceholderUrl;
  if (!host) {
    return (
      <>
        {hasSlides && (
          <NoSlidesPlaceholder placeholderUrl={placeholderUrl} visible={slidesInFront} />
        )}
        <NoPresenterPlaceholder visible={!slidesInFront} />
      </>
    );
  }
  // On the host's own device the record is shown as it is; elsewhere its camera counts as off
  // while the host's id isn't in `online`.
  const isYou = host.UserId === props.ownId;
  // Both must hold: no media is shared, and the host's slides id isn't online. A `mediaIsShared`
  // of null counts as not shared, so the list alone decides then.
  const areSlidesMissing =
    !props.mediaIsShared && !online.includes(createSlidesAgoraRemoteUid(host));
  return (
    <>
      {hasSlides && (
        <SlidesContent
          user={host}
          visible={slidesInFront}
          placeholderUrl={placeholderUrl}
          agoraEngine={engine}
          channelId={itemId}
          forceMute={false}
          forceShowPlaceholder={areSlidesMissing}
        />
      )}
      <VideoContent
        isHost
        isYou={isYou}
        user={isYou ? host : withoutAbsent(host, online)}
        hostFullNameSuffix={translate('virtualVideoIsHostSuffix')}
        visible={!slidesInFront}
        channelId={itemId}
        zOrderMediaOverlay={props.isPortrait}
      />
    </>
  );
}
