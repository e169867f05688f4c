import { demo, runDemoServer } from '../app/testing/demoServer';

import { DatabaseManager } from '../content/DatabaseManager';
import { saveItem } from '../content/queries/queries';
import { createTestStore } from '../root/testing/createTestStore';
import { signIn } from '../root/testing/signIn';
import { getAcceptedMeetings, getAllAppointments } from './appointments';
import type { PravikAppointment } from './appointmentsApi';
import { convertPravikAppointmentToRealm } from './convertPravikAppointmentToRealm';

runDemoServer();

const EVENT = 'meetings-event';
const TOMAS = 4712;

const INES = {
  id: 4711,
  firstName: 'Inés',
  lastName: 'Moreau',
  email: 'ines.moreau@orvane.example.org',
  AppointmentGroup: { status: 1 },
};

const lunch: PravikAppointment = {
  id: 91,
  reference: 'ap-1',
  UserId: TOMAS,
  name: 'Lunch',
  subNameList: 'Bring the maps',
  contentLocation: 'Terrace',
  start: 1804248000,
  end: '1804251600',
  ownerId: EVENT,
  isVirtual: false,
  members: [INES],
};

beforeEach(() => createTestStore());

test('the meetings that a member accepted come from the backend, and can be kept', async () => {
  await DatabaseManager.setEventId(EVENT);
  expect(await getAcceptedMeetings()).toEqual([]);
  await signIn();
  const elsewhere = { ...lunch, ownerId: 'other-event' };
  const acceptedMeetings = {
    4711: [lunch, elsewhere].map((Appointment) => ({ Appointment, UserId: TOMAS })),
  };
  await demo.has({ acceptedMeetings });
  const meetings = await getAcceptedMeetings();
  expect(meetings).toHaveLength(1);
  await saveItem('Appointment', meetings[0]);
  await saveItem('Appointment', { id: 'ap-2', title: 'Off', deleted: true });
  expect(await getAllAppointments()).toMatchObject([
    {
      id: 'ap-1',
      pravikId: '91',
      title: 'Lunch',
      location: 'Terrace',
      description: 'Bring the maps',
      start: '2027-03-05T12:00:00.000Z',
      end: '2027-03-05T13:00:00.000Z',
      buddyId: String(TOMAS),
      accepted: true,
    },
  ]);
});

test.each([
  [
    'of my own meeting, the one whom I invited',
    { ...lunch, UserId: 4711, members: [{ id: 5 }] },
    '5',
  ],
  ['of another one, who invited me', lunch, '4712'],
  ['of my own without anybody, nobody', { ...lunch, UserId: 4711, members: [] }, undefined],
])('the other party is, %s', (_, appointment, buddyId) => {
  expect(convertPravikAppointmentToRealm(appointment, 4711).buddyId).toBe(buddyId);
});
