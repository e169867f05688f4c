import type { Examples } from './examples';

/** One entry a family of components; add yours here. */
export const pages: Record<string, () => Promise<Examples>> = {
  texts: () => import('./pages/texts').then(({ texts }) => texts),
  icons: () => import('./pages/icons').then(({ icons }) => icons),
  buttons: () => import('./pages/buttons').then(({ buttons }) => buttons),
  dialogs: () => import('./pages/dialogs').then(({ dialogs }) => dialogs),
};
