/*
 * Draws what belongs to a single message: the bubble with name, text, time and caption, and below
 * it the failure note and the appointment card. The state in `outgoing` steers it: while sending,
 * an icon stands beside the time, and after a failure the bubble becomes a button that tries
 * again. A long press and the button beside the bubble open the same options. Colours that depend
 * on the theme come from `useStyles`, everything else from `fixed`.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { deviceTime } from '../../app/dates/deviceTime';
import { translate } from '../../app/texts/TranslationService';
import { OptionsButton } from '../../components/buttons/OptionsButton';
import { Icon } from '../../components/icons/Icon';
import { SmallText, XSmallText } from '../../components/text/texts';
import { getBlackOrWhiteCalculated, getReadableColor } from '../../components/theme/colors';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';
import { makeStyles } from '../../components/theme/ThemeProvider';
import { AppointmentCard } from './AppointmentCard';
import { isOnlyEmoji } from './isOnlyEmoji';
import type { MessageRowProps } from './MessageRow';
import { MessageText } from './MessageText';

type MessageBubbleProps = Pick<
  MessageRowProps,
  'message' | 'timeFormat' | 'onLongPress' | 'onRetry'
> & {
  /**
   * Decides the side, the colours and the order of bubble and options button.
   */
  isOwn: boolean;
  /**
   * Left out by the row for own messages and within a run. An empty text draws nothing either.
   */
  name?: string;
  caption?: string;
};

/**
 * In browsers this ends up as a `data-hold` attribute on the bubble.
 */
const HELD = { dataSet: { hold: '' } };

/** What somebody wrote, with its time and, for a message on its way, how far it has come. */
export function MessageBubble(props: MessageBubbleProps) {
  const { message, isOwn, name, caption, onLongPress, onRetry } = props;
  const styles = useStyles();
  const { text, outgoing, quickReplies } = message;
  // Only a failed message reacts to a press. The other bubbles have no role, and their tabIndex of
  // -1 takes them out of the tab order, so the keyboard does not stop at each message of a long
  // chat.
  const hasFailed = outgoing?.progress === 'failed';
  const openOptions = () => onLongPress(message);
  return (
    <View style={[fixed.column, isOwn && fixed.ownColumn]}>
      <View style={[fixed.line, isOwn && fixed.ownLine]}>
        <Pressable
          {...HELD}
          role={hasFailed ? 'button' : undefined}
          tabIndex={hasFailed ? 0 : -1}
          onPress={hasFailed ? () => onRetry(message) : undefined}
          onLongPress={openOptions}
          style={[fixed.bubble, isOwn ? styles.own : fixed.other]}
        >
          {!!name && <SmallText text={name} numberOfLines={1} style={styles.name} />}
          <View style={fixed.content}>
            <MessageText
              text={text}
              style={[fixed.text, isOwn && styles.ownText, isOnlyEmoji(text) && fixed.emoji]}
            />
            <Foot {...props} />
          </View>
          {!!caption && (
            <XSmallText text={caption} style={[fixed.caption, isOwn && styles.ownText]} />
          )}
        </Pressable>
        <OptionsButton label="Message options" onPress={openOptions} />
      </View>
      {hasFailed && <SmallText text={translate('talkNotSentTryAgain')} style={fixed.failure} />}
      {quickReplies && (
        <AppointmentCard appointment={quickReplies.data} containerStyle={fixed.card} />
      )}
    </View>
  );
}

function Foot({ message, timeFormat, isOwn }: MessageBubbleProps) {
  const styles = useStyles();
  // One style gives the colour of both the time and the icon, so they match. On own bubbles it
  // replaces the grey, which is made for the light background of the others.
  const color = isOwn ? styles.ownText : fixed.time;
  const { createdAt, outgoing } = message;
  return (
    <View style={fixed.foot}>
      <Text style={[fixed.time, color]}>{deviceTime(createdAt).format(timeFormat)}</Text>
      {outgoing?.progress === 'sending' && (
        <Icon name="schedule" size={12} color={color.color} accessibilityLabel="Sending" />
      )}
    </View>
  );
}

/**
 * All corners are round except the one that points to the writer: lower right on own bubbles,
 * upper left on those of others.
 */
const ROUND = 18;
const POINTED = 6;

const useStyles = makeStyles(({ colors }) => {
  // The text colour is worked out from this background, so the two change together with the theme.
  // Without a `primary` colour `multiAppBar` takes its place. The names of other people use the
  // same colour as text.
  const backgroundColor = getReadableColor(colors.primary ?? colors.multiAppBar);
  return {
    own: { backgroundColor, borderBottomRightRadius: POINTED },
    ownText: { color: getBlackOrWhiteCalculated(backgroundColor) },
    name: { color: backgroundColor, fontWeight: '600', marginBottom: 2 },
  };
});

/**
 * `minWidth: 0` lets the parts shrink below the width of their content in browsers; otherwise a
 * long word could push the row wider than the screen. In the style list of the text, `emoji` comes
 * last and so overrides the font size and line height of `text`. `row-reverse` moves the options
 * button to the left of own bubbles.
 */
const fixed = StyleSheet.create({
  column: { flexShrink: 1, minWidth: 0, alignItems: 'flex-start', gap: spacing.xs },
  ownColumn: { alignItems: 'flex-end' },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.s, maxWidth: '100%' },
  ownLine: { flexDirection: 'row-reverse' },
  bubble: {
    flexShrink: 1,
    minWidth: 0,
    paddingHorizontal: spacing.m,
    paddingVertical: spacing.s,
    borderRadius: ROUND,
    // Letters can carry signs up to the next messages.
    overflow: 'hidden',
  },
  other: { backgroundColor: Palette.LIGHTGRAY4, borderTopLeftRadius: POINTED },
  /** The time stands beside a short text and below a long one. */
  content: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', columnGap: 8 },
  text: {
    ...textStyles.mediumText,
    flexGrow: 1,
    flexShrink: 1,
    minWidth: 0,
    maxWidth: '100%',
    lineHeight: 21,
  },
  emoji: { fontSize: 36, lineHeight: 44 },
  foot: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-end', gap: 3 },
  time: { fontSize: 11, lineHeight: 16, color: Palette.BLACK_60 },
  caption: { marginTop: 2, color: Palette.BLACK_60 },
  failure: { color: Palette.RED_1 },
  card: { maxWidth: '100%' },
});
