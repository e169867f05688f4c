/*
 * Checks which text and button a membership's end date leads to, with a fixed "now" so that the
 * limits can be hit exactly.
 */
import moment from 'moment-timezone';

import { getTextsAndStatusByMembership } from './membershipTexts';

const now = moment('2027-03-04T12:00:00');
const inDays = (days: number) => now.clone().add(days, 'days').toISOString();

// With a limit of 30 days, 30 days ahead puts the start of "soon" exactly at now, which is not yet
// after it; 29 days puts it one day back.
test.each([
  ['none', undefined, 'You do not have an active membership.', false],
  ['30 days ahead', inDays(30), 'Your current membership Fellow is active.', true],
  ['29 days ahead', inDays(29), 'Your current membership Fellow is expiring soon.', true],
  ['this very moment', inDays(0), 'Your current membership Fellow is active.', true],
  ['past', '2027-03-03', 'Your membership Fellow has expired.', true],
  ['no date', 'for life', 'Your current membership Fellow is active.', true],
])('a membership that ends: %s', (_, membershipExpiration, description, showRenewalButton) => {
  const membership = { membershipType: 'Fellow', membershipExpiration };
  expect(getTextsAndStatusByMembership(membership, now)).toMatchObject({
    description,
    showRenewalButton,
  });
});
