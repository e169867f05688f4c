/*
 * Ties the society's route names to their screens and adds their parameters to the app's `Routes`
 * by declaration merging. The home is imported at once; the other two screens sit behind dynamic
 * imports.
 */
import type { Screens } from '../app/routes';
import { behindTile, type OfTile } from '../components/forMembers';
import { later } from '../components/later';
import { SocietyHomeContainer } from './home/SocietyHomeContainer';

declare module '../app/routes' {
  interface Routes {
    Society: NoParams;
    EventList: OfTile & { title?: string };
    AboutThisApp: NoParams;
  }
}

export const screens: Screens = {
  // The first screen of the app.
  Society: SocietyHomeContainer,
  EventList: behindTile(
    later(async () => (await import('./home/eventList/EventListScreen')).EventListScreen),
  ),
  AboutThisApp: later(
    async () => (await import('./about/AboutThisAppContainer')).AboutThisAppContainer,
  ),
};
