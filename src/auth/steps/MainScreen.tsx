/*
 * Hosts the sign-in steps on one card over a background picture. The route's context picks the
 * component from STEPS, and a change of context or type mounts the step anew. The time of the last
 * tap on the card is kept in a ref that outlives the steps. Settling reads it when a step appears
 * and ignores touches until the span of a double tap has passed.
 */
import { useRef, useState, type ComponentRef, type ReactNode, type RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { AUTH_CONTEXT } from '../../app/authSteps';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { useTimeout } from '../../app/hooks/useTimeout';
import { getConfiguration, getIsEventLevel } from '../../app/selectors';
import { Image } from '../../components/images/Image';
import { ImageAssets } from '../../components/images/ImageAssets';
import { getImageUrlFromId } from '../../components/images/imageHooks';
import { Container } from '../../components/screen/Container';
import { DismissKeyboard } from '../../components/screen/DismissKeyboard';
import { elevation, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { regainFocus } from '../../platform/screen/regainFocus';
import { getAuthSettings } from '../authState';
import { useKnownConsents } from '../../profile/useKnownConsents';
import { useProfileAsked } from '../../profile/useProfileAsked';
import { STEPS } from './stepTable';
import { useAuthHeader } from './useAuthHeader';
import { useForgetWanted } from './useForgetWanted';
import { DOUBLE_TAP } from '../../platform/screen/doubleTap';

/** The event's picture or the society's, else the app's own. */
function useAuthBackgroundImage() {
  const isEventLevel = useSelector(getIsEventLevel);
  const { signInBackground } = useSelector(getConfiguration);
  const { signInBackgroundImageUrl } = useSelector(getAuthSettings);
  const ofEvent = getImageUrlFromId({ image: signInBackground });
  // The level alone decides which address is read, so an event without a picture gets the app's
  // own and not the society's.
  const uri = isEventLevel ? ofEvent : signInBackgroundImageUrl;
  return uri ? { uri } : ImageAssets.authBackground;
}

/** Two taps in a row are one: the second must not answer the question that came with the first. */
function Settling({ lastTap, children }: { lastTap: RefObject<number>; children: ReactNode }) {
  // Worked out once, when the step is mounted. If DOUBLE_TAP were 300 and the tap came 100 ms ago,
  // 200 ms would be left. A start value of 0 or an old tap gives a negative number, cut to 0, and
  // the step is open at once.
  const [rest] = useState(() => Math.max(lastTap.current + DOUBLE_TAP - Date.now(), 0));
  const [isSettled, setIsSettled] = useState(rest === 0);
  const box = useRef<ComponentRef<typeof View>>(null);
  useTimeout(() => {
    setIsSettled(true);
    regainFocus(box.current);
  }, rest);
  return (
    <View ref={box} style={!isSettled && styles.settling}>
      {children}
    </View>
  );
}

/** Signing in and all around it: one screen, whose parameters name the step. */
export function MainScreen() {
  const { context = AUTH_CONTEXT.ONBOARDING, type } = useRouteParams<'AuthMainScreen'>();
  const background = useAuthBackgroundImage();
  // A context that has no entry in the table leaves the card empty.
  const Step = STEPS[context];
  // A ref, because noting a tap must not cause a render; it is held here since Settling is thrown
  // away with each step.
  const lastTap = useRef(0);
  // Runs in the capture phase, before the buttons inside the card are asked. Answering false
  // leaves the touch to them.
  const noteTap = () => {
    lastTap.current = Date.now();
    return false;
  };
  useAuthHeader();
  useForgetWanted();
  useProfileAsked();
  useKnownConsents();
  return (
    <Container backgroundColor={Palette.LIGHTGRAY4}>
      <Image source={background} resizeMode="cover" style={styles.background} />
      <DismissKeyboard customExtraHeight={15} contentContainerStyle={styles.page}>
        <View style={styles.card} onStartShouldSetResponderCapture={noteTap}>
          <Settling key={`${context} ${type}`} lastTap={lastTap}>
            {Step && <Step />}
          </Settling>
        </View>
      </DismissKeyboard>
    </Container>
  );
}

const styles = StyleSheet.create({
  background: { position: 'absolute', width: '100%', height: '100%' },
  page: { flexGrow: 1, justifyContent: 'flex-end', padding: spacing.m },
  card: {
    ...elevation.floating,
    width: '100%',
    maxWidth: 480,
    alignSelf: 'center',
    borderRadius: 8,
    backgroundColor: Palette.WHITE,
  },
  settling: { pointerEvents: 'none' },
});
