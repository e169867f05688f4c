import type { Screens } from '../app/routes';
import type { PageScreens } from '../content/pageScreens';

declare module '../app/routes' {
  interface Routes {
    PostDetail: { postId: number | string };
    PostEditor: { editPostId?: number | string; title?: string };
  }
}

export const screens: Screens = {};

export const pages: PageScreens = {};
