/*
 * Chooses what the society's home shows: the tiles once there is a society id, NothingYet before
 * that.
 */
import { useMemo } from 'react';
import { useSelector } from 'react-redux';

import { getSocietyData, getSocietyId } from '../../../app/selectors';
import { SocietyContent, type SocietyContentProps } from './SocietyContent';
import { NothingYet } from '../NothingYet';
import { shownTiles } from './tileLayout';

type SocietyProps = Omit<SocietyContentProps, 'data'> & {
  tabLabel: string;
  isLoading: boolean;
  onRefresh: () => void;
};

/** Everything that the society offers. */
export function Society(props: SocietyProps) {
  const data = useSelector(getSocietyData);
  const societyId = useSelector(getSocietyId);
  // Keeps the same array while data is unchanged, because SocietyContent computes its layout anew
  // for each new one.
  const tiles = useMemo(() => shownTiles(data), [data]);
  return societyId ? <SocietyContent {...props} data={tiles} /> : <NothingYet {...props} />;
}
