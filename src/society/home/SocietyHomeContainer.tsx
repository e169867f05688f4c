/*
 * Chooses between the start of a single-event app and the society screen, which gets its loading
 * state from a hook.
 */
import { IS_SINGLE_EVENT } from '../../app/build/properties';
import { later } from '../../components/later';
import { SocietyScreen } from './SocietyScreen';
import { useSocietyLoads } from './useSocietyLoads';

const SingleEventStart = later(
  async () => (await import('./singleEvent/SingleEventStart')).SingleEventStart,
);

/** The first screen of the app. */
export function SocietyHomeContainer() {
  // Stands above the choice, so it runs in both kinds of app.
  const loads = useSocietyLoads();
  return IS_SINGLE_EVENT ? <SingleEventStart /> : <SocietyScreen {...loads} />;
}
