import { AUTH_CONFIRMATION_CONTEXT, AUTH_CONTEXT } from '../app/authSteps';
import { isSameId } from '../app/isSameId';
import { answerBy } from '../app/requests/answerBy';
import { runRequest } from '../app/requests/runRequest';
import type { ParamsOf } from '../app/routes';
import type { OpenScreen } from '../app/screenInFront';
import { openNextAuthStep } from '../links/openAuthStep';
import { authApi } from './authApi';
import { CHECK_IF_USER_IS_ATTENDEE } from './authState';

type AttendeeCheck = {
  email: string;
  /** The event's id. */
  restrictedTo: string;
  /** What the check stands before: "installation", "sign-in", or something else. */
  groupCanSign?: string;
  /** Above 0: members of this group instead of attendees. */
  groupId?: number | null;
};

type AuthStep = ParamsOf<'AuthMainScreen'>;

const WARNINGS: Record<string, AuthStep['type']> = {
  installation: AUTH_CONFIRMATION_CONTEXT.INSTALL_SIGN_IN_ATTENDEE_RESTRICTION,
  'sign-in': AUTH_CONFIRMATION_CONTEXT.SIGN_IN_ATTENDEE_RESTRICTION,
};

async function isAttending({ email, restrictedTo, groupId }: AttendeeCheck): Promise<boolean> {
  const account = await authApi.getAccountWithEmail({ data: { email, restrictedTo } });
  return groupId && groupId > 0
    ? !!account.userGroups?.some(({ id }) => isSameId(id, groupId))
    : !!account.isAttending;
}

const explainRefusal = ({ groupCanSign = '' }: AttendeeCheck, screen: OpenScreen) =>
  openNextAuthStep(screen, AUTH_CONTEXT.AUTH_CONFIRMATION, {
    type:
      WARNINGS[groupCanSign] ?? AUTH_CONFIRMATION_CONTEXT.EVENT_INSTALLATION_ATTENDEE_RESTRICTION,
  });

type Patience = {
  /** False once the user has asked for something else. */
  isWanted?: () => boolean;
  /** Nothing is answered when the backend does not answer by then. */
  time?: number;
};

/** Tells the user of a no, on the screen that waits for it. */
export async function checkIfUserHasGroupPermissionNonAction(
  check: AttendeeCheck,
  screen: OpenScreen,
  { isWanted = () => true, time }: Patience = {},
): Promise<boolean | undefined> {
  const answer = isAttending(check).catch(() => undefined);
  const attends = await (time === undefined ? answer : answerBy(time, answer));
  if (attends === false && isWanted()) explainRefusal(check, screen);
  return attends;
}

export const checkIfUserIsAttendee = (check: AttendeeCheck, screen: OpenScreen) =>
  runRequest(CHECK_IF_USER_IS_ATTENDEE, async () => {
    const data = await isAttending(check);
    if (!data) explainRefusal(check, screen);
    return { data };
  });
