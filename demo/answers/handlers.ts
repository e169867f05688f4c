import type { Handler } from '../answer.ts';
import { achievementAnswers } from './achievements.ts';
import { attendeeAnswers } from './attendees.ts';
import { chatAnswers } from './chat.ts';
import { friendshipAnswers } from './friendships.ts';
import { meetingAnswers } from './meetings.ts';
import { notificationAnswers } from './notifications.ts';
import { organisationAnswers } from './organisation.ts';
import { peopleAnswers } from './people.ts';
import { personalAnswers } from './personal.ts';
import { pollAnswers } from './polls.ts';
import { profileAnswers } from './profile.ts';
import { questionAnswers } from './questions.ts';
import { releaseAnswers } from './releases.ts';
import { seatAnswers } from './seats.ts';
import { signInAnswers } from './signIn.ts';
import { societyAnswers } from './society.ts';
import { wallAnswers } from './wall.ts';
import { virtualSessionAnswers } from './virtualSessions.ts';

/** One handler for each operation that this server plays, by the name in its contract. */
export const handlers: Record<string, Handler | undefined> = {
  ...societyAnswers,
  ...releaseAnswers,
  ...signInAnswers,
  ...organisationAnswers,
  ...peopleAnswers,
  ...profileAnswers,
  ...attendeeAnswers,
  ...friendshipAnswers,
  ...personalAnswers,
  ...meetingAnswers,
  ...notificationAnswers,
  ...wallAnswers,
  ...virtualSessionAnswers,
  ...questionAnswers,
  ...pollAnswers,
  ...seatAnswers,
  ...chatAnswers,
  ...achievementAnswers,
};
