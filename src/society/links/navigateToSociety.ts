import { NavigationService } from '../../app/NavigationService';
import { resetEventIfExists } from '../opening/resetEventIfExists';

/** Shows the society's home and leaves the open event. */
export async function navigateToSociety(): Promise<void> {
  NavigationService.navigate({ screenName: 'Society' });
  await resetEventIfExists(true);
}
