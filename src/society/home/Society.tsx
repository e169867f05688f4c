/*
 * Picks the tiles to show from the society's data and hands them to the content view. Without a
 * society id it renders nothing.
 */
import { useMemo } from 'react';
import { useSelector } from 'react-redux';

import { getSocietyData, getSocietyId } from '../../app/selectors';
import { SocietyContent, type SocietyContentProps } from './SocietyContent';
import { shownTiles } from './tileLayout';

/** Everything that the society offers. */
export function Society(props: Omit<SocietyContentProps, 'data'> & { tabLabel?: string }) {
  const data = useSelector(getSocietyData);
  const societyId = useSelector(getSocietyId);
  // Memoised, so the content gets the same array until the data change.
  const tiles = useMemo(() => shownTiles(data), [data]);
  return societyId ? <SocietyContent {...props} data={tiles} /> : null;
}
