import { useEffect, useState } from 'react';

import { sharedMoment } from './sharedMoment';

const afterFrame = sharedMoment((run) => requestAnimationFrame(() => setTimeout(run)));

/** False in the first frame of a screen: what nobody looks at first comes with the next one. */
export function useIsDrawn(): boolean {
  const [isDrawn, setIsDrawn] = useState(false);
  useEffect(() => afterFrame(() => setIsDrawn(true)), []);
  return isDrawn;
}
