import { NavigationService } from '../app/NavigationService';
import { getCurrentEvent } from '../app/selectors';
import { store } from '../app/store';
import { leaveEvent } from '../content/openEvent';

/** The event's screens keep their colours and tabs until they are out of sight. */
const LEAVING_DELAY = 400;

/** Shows the society's home and leaves the open event. */
export async function navigateToSociety(): Promise<void> {
  const event = getCurrentEvent(store.getState());
  NavigationService.navigate({ screenName: 'Society' });
  await new Promise((resolve) => setTimeout(resolve, LEAVING_DELAY));
  // Who opened an event since then has left this one already.
  if (getCurrentEvent(store.getState()) === event) store.dispatch(leaveEvent());
}
