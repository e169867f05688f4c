import type { ReactNode } from 'react';

import type { Screens } from '../app/routes';
import type { HeaderParams } from './header/headerOptions';
import { later } from './later';
import { FullScreen } from './screen/FullScreen';

type Modal = HeaderParams & {
  children?: ReactNode;
  hideLeftIcon?: boolean;
  /** See `useNavigationInSensibleContexts`. */
  context?: string;
};

type OutsidePage = {
  url: string;
  linkTitle?: string;
  onWebViewClose?: () => void;
  /** Run in the page, which may answer with messages; browsers keep outside pages apart. */
  injected?: string;
  onMessage?: (message: string) => void;
};

declare module '../app/routes' {
  interface Routes {
    CommonModal: Modal;
    CommonModalInner: Modal;
    WebView: OutsidePage;
    WebViewIndependent: OutsidePage;
  }
}

const WebView = later(async () => (await import('./viewers/WebView')).WebView);

export const screens: Screens = {
  // Must be there at once.
  CommonModal: FullScreen,
  CommonModalInner: FullScreen,
  WebView,
  WebViewIndependent: WebView,
};
