/*
 * Reads the days on which the member checked in, draws them with DayLists and lets the header
 * share them. Until the first read has answered, days is undefined and only the empty container
 * shows.
 */
import { useSelector } from 'react-redux';

import { getDateTimeSettingsSelector } from '../../app/selectors';
import { Container } from '../../components/screen/Container';
import { Palette } from '../../components/theme/palette';
import { loadMyCheckinsScreenData } from '../personalLists';
import { shareMyProgramme } from '../sharing/share';
import { DayLists } from './DayLists';
import { useListHeader } from './useListHeader';
import { usePersonalList } from './usePersonalList';

type Days = Awaited<ReturnType<typeof loadMyCheckinsScreenData>>['data'];

/**
 * Kept outside the component because usePersonalList memoizes on it: a new function at each render
 * would give a new callback each time.
 */
const load = async (show: (days: Days) => void) => show((await loadMyCheckinsScreenData()).data);

/** Where the member has been. */
export function MyCheckinsContainer() {
  const days = usePersonalList(load);
  const { dayMonthDateFormat: dayFormat } = useSelector(getDateTimeSettingsSelector);
  useListHeader('myCheckinsTitle', days, () => shareMyProgramme({ data: days ?? [], dayFormat }));
  return (
    <Container backgroundColor={Palette.WHITE}>
      {!!days && <DayLists days={days} list="checkins" />}
    </Container>
  );
}
