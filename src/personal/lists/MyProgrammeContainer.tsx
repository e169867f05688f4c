/*
 * Shows the member's programme by day, with a floating button to add an appointment. The load
 * function may call show twice, and usePersonalList draws whatever it was handed last. The button
 * stands outside the check on days, so it is there before the first read has answered and when the
 * programme is empty.
 */
import { useSelector } from 'react-redux';

import { getDateTimeSettingsSelector } from '../../app/selectors';
import { Container } from '../../components/screen/Container';
import { Palette } from '../../components/theme/palette';
import { receiveAcceptedMeetings } from '../../meetings/invitations';
import { loadMyProgrammeScreenData } from '../personalLists';
import { shareMyProgramme } from '../sharing/share';
import { AddAppointmentButton } from './AddAppointmentButton';
import { DayLists } from './DayLists';
import { useListHeader } from './useListHeader';
import { usePersonalList } from './usePersonalList';

type Days = Awaited<ReturnType<typeof loadMyProgrammeScreenData>>['data'];

/**
 * Stale-while-revalidate: what the device holds shows at once; what others have changed comes when
 * it can.
 */
async function load(show: (days: Days) => void): Promise<void> {
  show((await loadMyProgrammeScreenData()).data);
  // Reads the device again only when receiveAcceptedMeetings answers something truthy; otherwise
  // the first result stays and nothing is drawn anew.
  if (await receiveAcceptedMeetings()) show((await loadMyProgrammeScreenData()).data);
}

/** The sessions that the member has saved, and the meetings. */
export function MyProgrammeContainer() {
  const days = usePersonalList(load);
  const { dayMonthDateFormat: dayFormat } = useSelector(getDateTimeSettingsSelector);
  useListHeader('myProgramme', days, () => shareMyProgramme({ data: days ?? [], dayFormat }));
  return (
    <Container backgroundColor={Palette.WHITE}>
      {!!days && <DayLists days={days} list="programme" />}
      <AddAppointmentButton />
    </Container>
  );
}
