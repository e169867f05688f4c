/*
 * Maps the names used in ?page= to loaders. The index needs only the keys, while the gallery calls
 * the one loader that was asked for, so a page's module is not fetched until it is opened.
 */
import type { Examples } from './examples';

/** One entry a family of components; add yours here. */
export const pages: Record<string, () => Promise<Examples>> = {
  // The key is both the address and the heading of the page, so renaming it breaks links such as
  // ?page=viewers, which a browser test opens. Each loader picks the named export that holds the
  // examples.
  texts: () => import('./pages/texts').then(({ texts }) => texts),
  icons: () => import('./pages/icons').then(({ icons }) => icons),
  buttons: () => import('./pages/buttons').then(({ buttons }) => buttons),
  controls: () => import('./pages/controls').then(({ controls }) => controls),
  cards: () => import('./pages/cards').then(({ cards }) => cards),
  screens: () => import('./pages/screens').then(({ screens }) => screens),
  header: () => import('./pages/header').then(({ header }) => header),
  dialogs: () => import('./pages/dialogs').then(({ dialogs }) => dialogs),
  images: () => import('./pages/images').then(({ images }) => images),
  people: () => import('./pages/people').then(({ people }) => people),
  chat: () => import('./pages/chat').then(({ chat }) => chat),
  inputs: () => import('./pages/inputs').then(({ inputs }) => inputs),
  links: () => import('./pages/links').then(({ links }) => links),
  tabs: () => import('./pages/tabs').then(({ tabs }) => tabs),
  html: () => import('./pages/html').then(({ html }) => html),
  richText: () => import('./pages/richText').then(({ richText }) => richText),
  rows: () => import('./pages/rows').then(({ rows }) => rows),
  itemCards: () => import('./pages/itemCards').then(({ itemCards }) => itemCards),
  // This module exports a function instead of a finished record, so its examples are made when the
  // page is opened.
  lists: () => import('./pages/lists').then(({ openLists }) => openLists()),
  shortLists: () => import('./pages/shortLists').then(({ shortLists }) => shortLists),
  personal: () => import('./pages/personal').then(({ personal }) => personal),
  rooms: () => import('./pages/rooms').then(({ rooms }) => rooms),
  viewers: () => import('./pages/viewers').then(({ viewers }) => viewers),
};
