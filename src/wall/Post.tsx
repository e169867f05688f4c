/*
 * Draws a wall post from its id, either as a card of the wall or in full above its comments.
 * `Post` reads the record from the store and hands it to the parts; `preview` decides whether the
 * text is cut and whether text and comment button lead to the post's own screen. Like button and
 * likes row use the same selector, so both follow when the likes in the store change.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useBusy } from '../app/hooks/useBusy';
import type { AppState } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { Touchable } from '../components/buttons/Touchable';
import { cardStyles } from '../components/cards/cardStyles';
import { Icon } from '../components/icons/Icon';
import { UserListItem } from '../components/people/UserListItem';
import { MediumText, SmallText } from '../components/text/texts';
import { TimeAgo } from '../components/text/TimeAgo';
import { readableColumn, spacing, TOUCH_TARGET } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';
import { useTheme } from '../components/theme/ThemeProvider';
import { toLikesDetail, toPostDetail } from './openWall';
import { PostImagePreview } from './PostImagePreview';
import { PostMenu } from './PostMenu';
import { addLike, removeLike } from './wallActions';
import type { SocialPost } from './wallRecords';
import { getAuthor, getPost, selectLikeUsersByPostId } from './wallSelectors';

type Shown = { post: SocialPost; preview: boolean };

/** More of it stands on the post's own screen. */
const PREVIEW_LINES = 12;

/**
 * An author whose id is zero, negative or not a number is not drawn. The flexible wrapper stays
 * even then and keeps the menu at the right edge.
 */
function Header({ post }: { post: SocialPost }) {
  const author = useSelector((state: AppState) => getAuthor(state, post));
  return (
    <View style={styles.header}>
      <View style={styles.author}>
        {Number(author.id) > 0 && (
          <UserListItem item={author} subtitles={<TimeAgo date={post.time} />} />
        )}
      </View>
      <PostMenu post={post} />
    </View>
  );
}

/**
 * A post without text draws nothing here, so a lone picture leaves no gap. The full text can be
 * selected; the shortened one is a tap target instead.
 */
function Message({ post, preview }: Shown) {
  if (!post.message) return null;
  if (!preview)
    return (
      <View style={styles.message}>
        <MediumText text={post.message} selectable />
      </View>
    );
  return (
    <Touchable onPress={() => void toPostDetail(post.id)} style={styles.message}>
      <MediumText text={post.message} numberOfLines={PREVIEW_LINES} />
    </Touchable>
  );
}

type ActionProps = { text: string; icon: ReactNode; onPress?: () => void; disabled?: boolean };

/**
 * An action without `onPress` is still drawn, but disabled. `disabled` has to stand after the
 * spread, or the value passed in would override the combined one.
 */
const Action = ({ text, icon, ...touchable }: ActionProps) => (
  <Touchable
    {...touchable}
    disabled={touchable.disabled || !touchable.onPress}
    style={styles.action}
  >
    {icon}
    <MediumText text={text} style={styles.actionText} />
  </Touchable>
);

function LikeButton({ post }: { post: SocialPost }) {
  const { yourLikeId } = useSelector((state: AppState) => selectLikeUsersByPostId(state, post.id));
  const { contrast } = useTheme().colors;
  const { isBusy, whileBusy } = useBusy();
  const dispatch = useAppDispatch();
  // The id of the member's like decides the direction: with one, the tap removes that very like,
  // without one it adds a like. The button is disabled while this runs, so a second tap cannot act
  // on an outdated `yourLikeId`.
  const toggle = () => dispatch(yourLikeId ? removeLike(post, yourLikeId) : addLike(post));
  const icon = yourLikeId ? (
    <Icon name="favorite" size={20} color={contrast} />
  ) : (
    <Icon name="favorite-border" size={20} />
  );
  return (
    <Action
      text={translate('socialWallLikeButton')}
      icon={icon}
      disabled={isBusy}
      onPress={() => void whileBusy(toggle)}
    />
  );
}

/**
 * On the post's own screen the button has no `onPress` and thus merely shows the count, as the
 * comments and their input are already there.
 */
function CommentButton({ post, preview }: Shown) {
  // Three comments add " (3)" to the label; zero is falsy and adds nothing.
  const count = post.comments.length;
  return (
    <Action
      text={`${translate('socialWallCommentButton')}${count ? ` (${count})` : ''}`}
      icon={<Icon name="comment-text-outline" type="material-community" size={20} />}
      onPress={preview ? () => void toPostDetail(post.id) : undefined}
    />
  );
}

function Likes({ post }: { post: SocialPost }) {
  const { users, label } = useSelector((state: AppState) =>
    selectLikeUsersByPostId(state, post.id),
  );
  const { contrast } = useTheme().colors;
  // Returning before the divider keeps a post without likes from ending in a stray line.
  if (!label) return null;
  return (
    <>
      <View style={styles.divider} />
      <Touchable onPress={() => void toLikesDetail(post.id, users)} style={styles.likes}>
        <Icon name="favorite" size={14} color={contrast} />
        <SmallText text={label} style={styles.label} />
      </Touchable>
    </>
  );
}

type PostProps = {
  postId: string;
  /** A card of the wall; else it stands above its comments. */
  preview?: boolean;
};

/**
 * `memo` spares a render when the parent renders again with the same id and `preview`. Changes of
 * the post itself still arrive through `useSelector`.
 */
export const Post = memo(function Post({ postId, preview = false }: PostProps) {
  const post = useSelector((state: AppState) => getPost(state, postId));
  if (!post) return null;
  // The last divider parts the post from the comments beneath it, so it is left out on cards and
  // when there are no comments.
  return (
    <View style={preview ? [cardStyles.card, styles.card] : styles.full}>
      <Header post={post} />
      <PostImagePreview source={post.image} preview={preview} />
      <Message post={post} preview={preview} />
      <View style={styles.divider} />
      <View style={styles.actions}>
        <LikeButton post={post} />
        <CommentButton post={post} preview={preview} />
      </View>
      <Likes post={post} />
      {!preview && post.comments.length > 0 && <View style={styles.divider} />}
    </View>
  );
});

/**
 * `author` takes the free width and, thanks to `minWidth: 0`, may become narrower than its
 * content, so a long name does not push the menu out of the header. The same holds for `label`
 * beside its icon.
 */
const styles = StyleSheet.create({
  card: { marginTop: spacing.l, marginHorizontal: spacing.l, overflow: 'hidden' },
  full: readableColumn,
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 56, paddingRight: spacing.l },
  author: { flex: 1, minWidth: 0 },
  message: { paddingVertical: spacing.s, paddingHorizontal: spacing.l },
  divider: {
    height: StyleSheet.hairlineWidth,
    marginHorizontal: spacing.l,
    backgroundColor: Palette.GRAY1,
  },
  actions: { flexDirection: 'row', paddingHorizontal: spacing.s },
  action: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s,
    minHeight: TOUCH_TARGET,
  },
  actionText: { color: Palette.BLACK_70 },
  likes: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    minHeight: TOUCH_TARGET,
    paddingHorizontal: spacing.l,
  },
  label: { flex: 1, minWidth: 0, color: Palette.BLACK_70 },
});
