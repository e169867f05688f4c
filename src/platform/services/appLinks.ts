import { Linking } from 'react-native';

export type AppLinks = {
  /** Gives the link that a page of the app's own came back with to the tab that waits for it. */
  passOn(): void;
  /** The link that started the app, once. */
  takeFirst(): Promise<string | null>;
  /** Links that reach the running app. */
  listen(listener: (url: string) => void): void;
  /** Where this app stands on the web: links to it work. "" for an installed one. */
  ownAddress: string;
};

let isTaken = false;

export const appLinks: AppLinks = {
  passOn: () => undefined,
  async takeFirst() {
    if (isTaken) return null;
    isTaken = true;
    return (await Linking.getInitialURL().catch(() => null)) ?? null;
  },
  listen: (listener) => void Linking.addEventListener('url', ({ url }) => listener(url)),
  ownAddress: '',
};
