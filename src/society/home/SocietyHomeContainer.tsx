import { lazy } from 'react';

import { IS_SINGLE_EVENT } from '../../app/build/properties';
import { SocietyScreen } from './SocietyScreen';
import { useSocietyLoads } from './useSocietyLoads';

const SingleEventStart = lazy(async () => ({
  default: (await import('./singleEvent/SingleEventStart')).SingleEventStart,
}));

/** The first screen of the app. */
export function SocietyHomeContainer() {
  const loads = useSocietyLoads();
  return IS_SINGLE_EVENT ? <SingleEventStart /> : <SocietyScreen {...loads} />;
}
