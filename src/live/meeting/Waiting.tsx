/*
 * Fills the screen before a call with a spinner and a line of text, which give way to the channel
 * notice and its retry once something has failed. The notice is told that nothing is joining,
 * since the spinner here already shows the wait.
 */
import { StyleSheet, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { MediumText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { textStyles } from '../../components/theme/textStyles';
import { ChannelNotice } from '../video/ChannelNotice';

type WaitingProps = { hasFailed: boolean; isElsewhere?: boolean; tryAgain: () => void };

/** Before the member is in the call. */
export const Waiting = ({ hasFailed, isElsewhere, tryAgain }: WaitingProps) => (
  <View style={styles.view}>
    {!hasFailed && (
      <>
        <ActivityIndicator style={styles.spinner} />
        <MediumText
          text={translate('appointmentWaitingToJoin')}
          style={[textStyles.mediumTextBold, styles.text]}
        />
      </>
    )}
    <ChannelNotice {...{ hasFailed, isElsewhere }} isJoining={false} onRetry={tryAgain} />
  </View>
);

/**
 * Without growth the spinner keeps its own height, so that it and the text are centred together.
 */
const styles = StyleSheet.create({
  view: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.l,
    padding: spacing.l,
  },
  spinner: { flexGrow: 0 },
  text: { textAlign: 'center' },
});
