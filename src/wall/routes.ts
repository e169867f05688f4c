/*
 * Adds the parameters of the post screens to the app's route types and names the components for
 * those screens and for the wall page, each imported when it is first needed.
 */
import type { Screens } from '../app/routes';
import { SCREEN_TYPE } from '../app/screenTypes';
import { later } from '../components/later';
import type { PageScreens } from '../content/pages/pageScreens';

declare module '../app/routes' {
  interface Routes {
    PostDetail: {
      /**
       * Optional, since a caller gives either this or the named pair.
       */
      postId?: string;
      /** Instead of the id, as push messages name a post. */
      named?: { objectId: string; ownerId: string };
    };
    /**
     * Without editPostId the editor writes a new post.
     */
    PostEditor: { editPostId?: string; title?: string };
  }
}

export const screens: Screens = {
  PostDetail: later(async () => (await import('./PostDetail')).PostDetail),
  PostEditor: later(async () => (await import('./PostEditor')).PostEditor),
};

export const pages: PageScreens = {
  [SCREEN_TYPE.EVENT_WALL]: {
    screen: later(async () => (await import('./SocialFeed')).SocialFeed),
    props: () => ({}),
  },
};
