import { AnalyticsService } from '../app/analytics/AnalyticsService';
import { getUserDisplayName } from '../app/texts/texts';
import { usersApi } from '../people/usersApi';

/** Tells the society's statistics who the signed-in user is. */
export async function addUserAnalyticsSample(): Promise<void> {
  const user = await usersApi.getUser({ id: 'me' });
  const value = JSON.stringify({
    name: getUserDisplayName(user),
    country: user.Country?.name || '',
    email: user.email,
  });
  await AnalyticsService.addSample('user', String(user.id), { value });
}
