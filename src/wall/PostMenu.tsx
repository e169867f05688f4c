/*
 * Draws the three-dot menu of a post, or nothing for a signed-out reader. The store says whether
 * the post is the reader's own, and that picks both the list of option keys and the list of
 * actions. The two are matched by position, so they have to be changed together.
 */
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../app/hooks/useAppDispatch';
import type { AppState } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { getIsAuthenticated } from '../auth/authState';
import { MenuButton } from '../components/buttons/MenuButton';
import { Palette } from '../components/theme/palette';
import { toPostEditor } from './openWall';
import { sharePost } from './sharePost';
import { removePost, reportPost } from './wallActions';
import type { SocialPost } from './wallRecords';
import { getIsMine } from './wallSelectors';

/**
 * Place 0 is cancel and has no action; the option at place n runs actions[n - 1]. So delete, at
 * place 3, runs own[2], and 3 is also the index marked as destructive.
 */
const OWN = ['cancel', 'share', 'socialWallEditPost', 'socialWallDeletePost'];
const OTHERS = ['cancel', 'socialWallReportPost'];

/** What a member can do with a post. */
export function PostMenu({ post }: { post: SocialPost }) {
  const isMine = useSelector((state: AppState) => getIsMine(state, post));
  const isAuthenticated = useSelector(getIsAuthenticated);
  const dispatch = useAppDispatch();
  if (!isAuthenticated) return null;
  const own = [
    () => sharePost(post),
    () => void toPostEditor(post.id),
    () => dispatch(removePost(post)),
  ];
  // Cancel gives actions[-1], which is undefined, and the optional call below then does nothing.
  const actions = isMine ? own : [() => void dispatch(reportPost(post))];
  return (
    <MenuButton
      buttonIcon="more-horiz"
      color={Palette.BLACK_54}
      options={(isMine ? OWN : OTHERS).map((key) => translate(key))}
      destructiveButtonIndex={isMine ? 3 : -1}
      handleOptionPress={(index) => actions[index - 1]?.()}
    />
  );
}
