import type { Moment } from 'moment-timezone';

import { deviceTime, readDate } from '../../../app/dates/deviceTime';
import { translate } from '../../../app/texts/TranslationService';

export type Membership = {
  /** The membership's name. */
  membershipType?: string | null;
  /** A date; without an offset it counts in the device's time zone. */
  membershipExpiration?: string | null;
};

type MembershipTexts = {
  description: string;
  subDescription: string;
  buttonText: string;
  /** The button renews; else it leads to where one becomes a member. */
  showRenewalButton: boolean;
};

const EXPIRES_SOON = 30;

function stateOf({ membershipExpiration }: Membership, now: Moment) {
  if (!membershipExpiration) return 'none';
  // One that can't be read compares false with everything: the membership counts as active.
  const end = readDate(membershipExpiration);
  if (end.isBefore(now)) return 'expired';
  const soon = end.clone().subtract(EXPIRES_SOON, 'days');
  return now.isAfter(soon) && now.isBefore(end) ? 'expiringSoon' : 'active';
}

const KEYS = {
  none: ['membershipNone', 'membershipNoneSubText', 'membershipBecomeMemberButton'],
  expiringSoon: [
    'membershipExpiringSoon',
    'membershipExpiringSoonSubText',
    'membershipRenewButton',
  ],
  expired: ['membershipExpired', 'membershipExpiredSubText', 'membershipRenewButton'],
  active: ['membershipActive', '', 'membershipViewButton'],
} as const;

/** What a member reads about their membership, and what the button below it does. */
export function getTextsAndStatusByMembership(
  membership: Membership,
  now = deviceTime(),
): MembershipTexts {
  const state = stateOf(membership, now);
  const [description, subDescription, button] = KEYS[state];
  const name = [{ key: '__MEMBERSHIP__', value: membership.membershipType }];
  return {
    // Without a name two blanks would meet.
    description: translate(description, undefined, name).replace(/ {2,}/g, ' '),
    subDescription: subDescription && translate(subDescription),
    buttonText: translate(button) || (state === 'active' ? 'View my membership' : ''),
    showRenewalButton: state !== 'none',
  };
}
