import type { StyleProp, ViewStyle } from 'react-native';

/** A page asks to go somewhere; `click` where the platform can tell that the user tapped a link. */
export type PageRequest = { url: string; navigationType: 'click' | 'other' };

export type WebPageProps = {
  /**
   * An outside address. It keeps its own origin. In the browser it gets no bridge, but may tell the
   * app something with `window.parent.postMessage({ message: 'text' }, '*')`.
   */
  uri?: string;
  /** Names the app to video sites that refuse to play for nobody; a browser names itself. */
  referrer?: string;
  /** A document of our own making or an organiser's. It never shares the app's origin. */
  html?: string;
  /** Read out as the frame's name. */
  title: string;
  /** Run in the page once it has loaded. */
  injected?: string;
  /** Texts that the page sends with `window.ReactNativeWebView.postMessage`. */
  onMessage?: (message: string) => void;
  onLoad?: () => void;
  /** Gets the error's name. Frames of a browser report no failures. */
  onError?: (name: string) => void;
  /** Asked before the page goes elsewhere. Without it only web addresses load. */
  shouldLoad?: (request: PageRequest) => boolean;
  allowsFullScreen?: boolean;
  /** Lets media start without a tap. */
  autoplay?: boolean;
  /** Off for frames that are as high as their content. */
  scrollEnabled?: boolean;
  /** Lets scripts open the keyboard: for the text editor. */
  keyboardFromScript?: boolean;
  showsLoading?: boolean;
  /** Without a height the page fills its parent. */
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

export type WebPageRef = {
  /** Runs a script in the page. Outside pages of a browser ignore it. */
  run: (script: string) => void;
  /** Pauses what plays in it. Of a browser's outside pages only the usual players do so. */
  pause: () => void;
  reload: () => void;
  focus: () => void;
};
