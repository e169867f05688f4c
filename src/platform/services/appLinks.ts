import { Linking } from 'react-native';

export type AppLinks = {
  /** In browsers: gives this tab's link to the tab that has the app open, if there is one. */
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
