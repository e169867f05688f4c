/*
 * Renders the bar in which a comment on a post is written and sent. The text comes from
 * `useWallText` under a key made of event and post. Sending hands it to `keep`, then dispatches
 * `makeComment`; only a success dismisses the keyboard and calls `onSent`. `whileBusy` runs the
 * sending, and its flag locks avatar, field and button meanwhile.
 */
import { Image, Keyboard, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useBusy } from '../app/hooks/useBusy';
import { failureTeller } from '../app/requests/tellFailure';
import { getCurrentEvent } from '../app/selectors';
import { translate } from '../app/texts/TranslationService';
import { Touchable } from '../components/buttons/Touchable';
import { IconAssets } from '../components/icons/IconAssets';
import { AvatarPersonal } from '../components/people/AvatarPersonal';
import { useLowerBar } from '../components/screen/lowerEdge';
import { readableColumn, spacing, TOUCH_TARGET } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';
import { textStyles } from '../components/theme/textStyles';
import { MultilineInput } from '../platform/screen/MultilineInput';
import { makeComment } from './sendToWall';
import { isStillThere } from './wallActions';
import { useWallText } from './useWallText';
import { getFieldKey } from './wallDraftsState';
import type { SocialPost } from './wallRecords';

type CommentInputProps = { post: SocialPost; onSent: () => void };

/** Keeps what is not sent, also when its screen has gone. */
export function CommentInput({ post, onSent }: CommentInputProps) {
  const { text, change, keep } = useWallText((eventId) => getFieldKey(eventId, post));
  const { isBusy, whileBusy } = useBusy();
  const dispatch = useAppDispatch();
  const { id: eventId } = useSelector(getCurrentEvent);
  const onLayout = useLowerBar();
  // Spaces and line breaks alone do not enable the button, but the text that goes out is not
  // trimmed.
  const canSend = !!text.trim() && !isBusy;
  const send = async () => {
    const tellFailure = failureTeller();
    // Comes before the request, so the text is handed over even if the screen goes away while the
    // answer is pending.
    keep(text);
    if (!(await dispatch(makeComment(post, text)))) {
      // A failure may mean that the post itself is gone. The general message appears only if the
      // post turns out to be there still; in the other case nothing is told from here. The check
      // is not awaited, so `send` ends without waiting for it.
      void dispatch(isStillThere(post, eventId)).then((isThere) =>
        isThere ? tellFailure() : undefined,
      );
      return;
    }
    Keyboard.dismiss();
    onSent();
  };
  return (
    <View onLayout={onLayout} style={styles.bar}>
      <View style={styles.row}>
        <AvatarPersonal
          size={40}
          iconName="account-circle"
          tintColor={Palette.BLACK_54}
          disabled={isBusy}
        />
        <MultilineInput
          value={text}
          onChangeText={change}
          editable={!isBusy}
          placeholder={translate('socialWallAddComment')}
          aria-label={translate('socialWallAddComment')}
          placeholderTextColor={Palette.BLACK_54}
          style={[textStyles.mediumText, styles.input]}
        />
        <Touchable
          onPress={() => void whileBusy(send)}
          disabled={!canSend}
          aria-label={translate('socialWallPostAddButton')}
          style={styles.send}
        >
          <Image source={IconAssets.sendOutline} style={[styles.icon, !canSend && styles.faded]} />
        </Touchable>
      </View>
    </View>
  );
}

/**
 * The field grows with its text from 40 to 120 and no further, so a long comment leaves room for
 * the post above. `minWidth: 0` lets it become narrower than its content beside the fixed avatar
 * and button.
 */
const styles = StyleSheet.create({
  bar: {
    backgroundColor: Palette.WHITE,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: Palette.GRAY1,
  },
  row: {
    ...readableColumn,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingVertical: spacing.s,
    paddingLeft: spacing.l,
    paddingRight: spacing.s,
  },
  input: { flex: 1, minWidth: 0, minHeight: 40, maxHeight: 120, paddingVertical: spacing.s },
  send: {
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
  },
  icon: { width: 24, height: 24 },
  faded: { opacity: 0.5 },
});
