/*
 * Takes a meeting from the request for access to the end of the call. `VirtualRoom` shows
 * `Waiting` until `useMeetingAccess` has a participant id, and only then mounts `Call`, so
 * `useCall` starts with a known id. `Call` waits again until it has joined, then shows the
 * partner, the own view and the buttons. The appointment id, as text, is the reference for both
 * hooks and the channel id of both pictures.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useNetInfo } from '../../app/hooks/useNetInfo';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { getCurrentUser } from '../../auth/authState';
import { useNavigationModalOptions } from '../../components/header/useNavigationModalOptions';
import { Container } from '../../components/screen/Container';
import { Palette } from '../../components/theme/palette';
import { keepAwake } from '../../platform/device/keepAwake';
import { BottomBarController } from '../roundTable/BottomBarController';
import { OwnView } from './OwnView';
import { Partner, type PartnerData } from './Partner';
import { useCall } from './useCall';
import { useMeetingAccess } from './useMeetingAccess';
import { Waiting } from './Waiting';

/** The video room of a meeting, for the two who meet. */
export function VirtualRoom() {
  const { title = '', participant = {}, appointmentId = '' } = useRouteParams<'VirtualRoom'>();
  const reference = String(appointmentId);
  const { participantId, ...access } = useMeetingAccess(reference);
  useNavigationModalOptions({ title, contentWidth: 'window' });
  useNetInfo({ isConnectionExpensiveMessage: translate('virtualConnectionIsSlow') });
  return (
    <Container navBarColor={Palette.WHITE} backgroundColor={Palette.WHITE}>
      {participantId === undefined ? (
        <Waiting {...access} />
      ) : (
        <Call {...{ reference, participantId }} partner={participant} />
      )}
    </Container>
  );
}

/** Highest of the windows in which the buttons lie over the picture. */
const TURNED_PHONE = 500;

/**
 * `participantId` is a plain number here, since `VirtualRoom` deals with the undefined one.
 */
type CallProps = { reference: string; participantId: number; partner: PartnerData };

function Call({ reference, participantId, partner }: CallProps) {
  const call = useCall({ reference, participantId });
  const user = useSelector(getCurrentUser);
  const navigation = useNavigation();
  // Zero until the first layout; the own view then stays in its corner.
  const [area, setArea] = useState({ width: 0, height: 0 });
  // Goes by height, not by which side is longer: a phone on its side, 390 high, is not tall, while
  // a tablet on its side, 768 high, still is. A height of exactly 500 is not tall.
  const isTall = useWindowDimensions().height > TURNED_PHONE;
  // Being joined alone is not enough: without a remote user the own view is not drawn and the
  // screen is not kept awake.
  const isTogether = call.isJoined && call.remote.remoteUserUids.length > 0;
  useEffect(() => {
    if (isTogether) return keepAwake();
  }, [isTogether]);

  // Must stay below the hooks, which React needs in the same order on each render. If `isJoined`
  // turns false later, the room gives way to `Waiting` again, with the call's own failure state
  // and retry.
  if (!call.isJoined) return <Waiting {...call} />;
  return (
    <>
      <View style={styles.area} onLayout={({ nativeEvent }) => setArea(nativeEvent.layout)}>
        <Partner {...call.remote} partner={partner} channelId={reference} />
        {isTogether && (
          <OwnView {...{ user, area }} channelId={reference} isVideoMuted={call.isVideoMuted} />
        )}
      </View>
      <BottomBarController
        orientationIsPortrait={isTall}
        agoraEngine={call.engine}
        isAudioMuted={call.isAudioMuted}
        isVideoMuted={call.isVideoMuted}
        onToggleMicrophone={call.setIsAudioMuted}
        onToggleVideo={call.setIsVideoMuted}
        // A second tap must not close what lies below.
        onEndCall={() => navigation.isFocused() && NavigationService.pop()}
      />
    </>
  );
}

/**
 * The clipping keeps parked videos, which lie far below the area, from being drawn outside it.
 */
const styles = StyleSheet.create({ area: { flex: 1, overflow: 'hidden' } });
