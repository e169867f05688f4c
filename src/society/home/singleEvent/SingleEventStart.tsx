import { useIsFocused, useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';

import { hasInternetConnection } from '../../../app/requests/callApi';
import type { AppState } from '../../../app/store';
import { translate } from '../../../app/texts/TranslationService';
import { useTimeout } from '../../../app/hooks/useTimeout';
import { getInstallEventWithoutSigning } from '../../../auth/authState';
import { DefaultButton } from '../../../components/buttons/DefaultButton';
import { Container } from '../../../components/screen/Container';
import { MediumText, XLargeText } from '../../../components/text/texts';
import { spacing } from '../../../components/theme/layout';
import { Palette } from '../../../components/theme/palette';
import {
  getIsSingleEventInstalled,
  getNeedsSignIn,
  getSingleEvent,
} from '../../../content/singleEvent';
import { restartApp } from '../../../platform/device/device';
import { InstallableEvent } from '../../../installing/details/InstallableEvent';
import type { SocietyGridEntry } from '../../societyState';
import { startSingleEvent } from './startSingleEvent';

/** A slow server must not keep anyone out of an event that is on the device. */
const LONGEST_WAIT = 3000;

/** True once the society's answer is there, or need not be waited for. */
function useIsSocietyKnown(): boolean {
  const isLoading = useSelector(({ society }: AppState) => society.isLoading);
  const isInstalled = useSelector(getIsSingleEventInstalled);
  const [hasWaited, setHasWaited] = useState(false);
  useTimeout(() => setHasWaited(isInstalled), LONGEST_WAIT);
  return !isLoading || hasWaited;
}

/**
 * Starts the event, and again when a sign-in or sign-out changes who may see it.
 *
 * Whoever comes back to the first screen is on their way in, too: a sign-in has ended, or the system's
 * way back has led out of the gate, but not past it.
 */
function useStart() {
  const [isMissingNetwork, setIsMissingNetwork] = useState(false);
  const [isStarting, setIsStarting] = useState(true);
  const hasTiles = useSelector(({ society }: AppState) => society.data.length > 0);
  const needsSignIn = useSelector(getNeedsSignIn);
  const isGuest = useSelector(getInstallEventWithoutSigning);
  const isKnown = useIsSocietyKnown();
  const canStart = async () => hasTiles || !needsSignIn || (await hasInternetConnection());
  const start = useEffectEvent(() =>
    canStart().then(async (can) => {
      setIsMissingNetwork(!can);
      setIsStarting(can);
      if (can) await startSingleEvent().finally(() => setIsStarting(false));
    }),
  );
  useEffect(() => {
    if (isKnown) void start();
  }, [isKnown, needsSignIn, isGuest]);
  const isFocused = useIsFocused();
  const hasLeft = useRef(false);
  useEffect(() => {
    if (!isFocused) hasLeft.current = true;
    else if (hasLeft.current) void start();
  }, [isFocused]);
  return { isMissingNetwork, isStarting };
}

/** The first screen of an app for one event: it tells of the event until that is open. */
export function SingleEventStart() {
  const navigation = useNavigation<NativeStackNavigationProp<Record<string, undefined>>>();
  const event = useSelector(getSingleEvent);
  const { isMissingNetwork, isStarting } = useStart();
  useLayoutEffect(() => {
    navigation.setOptions({ headerShown: false });
  }, [navigation]);
  return (
    <Container backgroundColor={Palette.WHITE}>
      {isMissingNetwork ? (
        <MissingNetwork />
      ) : (
        !!event.id && <EventInformation event={event} isStarting={isStarting} />
      )}
    </Container>
  );
}

function EventInformation(props: { event: SocietyGridEntry; isStarting: boolean }) {
  return (
    <SafeAreaView edges={['top']} style={styles.fill}>
      <XLargeText text={props.event.name} role="heading" style={styles.name} />
      <InstallableEvent {...props} displayInfo disableGoToEvent />
    </SafeAreaView>
  );
}

const MissingNetwork = () => (
  <View style={styles.centred}>
    <MediumText text={translate('internetConnectionRequiredForSingleEventFirstInstall')} />
    <DefaultButton
      title={translate('internetConnectionRequiredForSingleEventFirstInstallRefresh')}
      onPress={() => void restartApp()}
      containerStyle={styles.button}
    />
  </View>
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  name: { padding: spacing.l },
  centred: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.l,
    padding: spacing.l,
  },
  button: { alignSelf: 'center' },
});
