/*
 * Covers its parent with a dark layer that shows either a spinner or a reason with a retry button.
 * It keeps no state: the flags in its props choose what is seen, and a press on the button only
 * calls `onRetry`, so the notice stays until the parent changes those flags.
 */
import { StyleSheet, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { MediumText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';

type ChannelNoticeProps = {
  /**
   * Wins over `isJoining`: with both set, the reason and the button are shown, not the spinner.
   */
  hasFailed: boolean;
  /** It has failed since the member joined on another device. */
  isElsewhere?: boolean;
  isJoining: boolean;
  onRetry: () => void;
};

/** Lies over the video area while the room is on its way into its channel, or can't get there. */
export function ChannelNotice(props: ChannelNoticeProps) {
  const { hasFailed, isElsewhere, isJoining, onRetry } = props;
  // Worked out in any case, but shown only after a failure; `isElsewhere` alone brings up nothing.
  const reason = isElsewhere ? 'virtualJoinedElsewhere' : 'virtualConnectionIsSlow';
  if (!hasFailed && !isJoining) return null;
  return (
    <View role={hasFailed ? 'alert' : undefined} style={styles.notice}>
      {hasFailed ? (
        <>
          <MediumText text={translate(reason)} style={styles.text} />
          <DefaultButton
            title={translate('retry')}
            onPress={onRetry}
            containerStyle={styles.button}
          />
        </>
      ) : (
        <ActivityIndicator />
      )}
    </View>
  );
}

/**
 * Filling the parent at this `zIndex` puts the notice above siblings with a lower one, such as a
 * tap layer at 2.
 */
const styles = StyleSheet.create({
  notice: {
    ...StyleSheet.absoluteFill,
    zIndex: 3,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s,
    padding: spacing.l,
    backgroundColor: Palette.BLACK_60,
  },
  button: { alignSelf: 'center' },
  text: { maxWidth: 420, textAlign: 'center', color: Palette.WHITE },
});
