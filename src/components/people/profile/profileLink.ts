import { BRANCH_IO_URL_DOMAIN } from '../../../app/build/properties';
import { appLinks } from '../../../platform/services/appLinks';

/** Opens the user's profile on any phone; "" in a build without web links. */
export function profileLink(userId: number | string, eventId?: string | null): string {
  const site = BRANCH_IO_URL_DOMAIN ? `https://${BRANCH_IO_URL_DOMAIN}` : appLinks.ownAddress;
  const event = eventId ? `event=${encodeURIComponent(eventId)}&` : '';
  return site && `${site}/?${event}user=${encodeURIComponent(userId)}`;
}
