/*
 * Adds one analytics sample under the user's id, with name, country and email as JSON; if the
 * profile can't be loaded, the promise rejects and nothing is added.
 */
import { AnalyticsService } from '../app/analytics/AnalyticsService';
import { getUserDisplayName } from '../app/texts/texts';
import { profileApi } from './profileApi';

/** Tells the society's statistics who the signed-in user is. */
export async function addUserAnalyticsSample(): Promise<void> {
  const user = await profileApi.getFullProfile();
  const value = JSON.stringify({
    name: getUserDisplayName(user),
    country: user.Country?.name || '',
    email: user.email,
  });
  await AnalyticsService.addSample('user', String(user.id), { value });
}
