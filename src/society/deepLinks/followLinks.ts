import { AUTH_CONTEXT } from '../../app/authSteps';
import { HAS_LINK_SERVICE, IS_SINGLE_EVENT } from '../../app/build/properties';
import { ErrorService } from '../../app/ErrorService';
import { getIsEventLevel } from '../../app/selectors';
import { stateIs, type AppStore } from '../../app/store';
import { handleCustomLogin } from '../../auth/outsideLogin/externalLogin';
import { confirmAccount } from '../../auth/signIn/accountActions';
import { getSingleEvent } from '../../content/singleEvent';
import { openAuthStep } from '../../links/openAuthStep';
import { openLinkInNativeBrowser } from '../../links/openLinkInNativeBrowser';
import { navigateToLinkedUser } from '../../links/storedTargets';
import { canOpenInAppBrowser } from '../../platform/pages/openUrl';
import { appLinks } from '../../platform/services/appLinks';
import { linkAttribution } from '../../platform/services/linkAttribution';
import { attributedLink, deepLinkOf } from './deepLink';
import { followInvite, readInvite } from './followInvite';
import { openInEvent, openOnceInside } from './linkedEvent';

/** Settles once the society's events are known: a new one is not among those of the last start. */
const societyIsThere = (eventId?: string) =>
  stateIs(
    ({ society: { data, isLoading } }) =>
      data.length > 0 && (!isLoading || data.some(({ id }) => id === eventId)),
  );

/**
 * Where links come by the customer's own site, the systems hand over its home page, too. To the
 * browser itself it must not go: the system would bring it back.
 */
async function openOwnPage(url: string): Promise<void> {
  const isOwn = !HAS_LINK_SERVICE && !appLinks.ownAddress && /^https:/i.test(url);
  if (isOwn && (await canOpenInAppBrowser())) await openLinkInNativeBrowser({ url });
}

async function openLinkedUser({ getState }: AppStore, userId: string): Promise<void> {
  const { id = '' } = getSingleEvent(getState());
  const target = { isObject: true, key: userId, type: 'user-id' };
  if (IS_SINGLE_EVENT) await openOnceInside(id, target);
  // Outside an event there is nothing of a member but the profile, which needs an account.
  else navigateToLinkedUser(userId, !getIsEventLevel(getState()));
}

async function open(store: AppStore, url: string): Promise<void> {
  const link = deepLinkOf(url);
  switch (link.opens) {
    case 'event':
      if (!IS_SINGLE_EVENT) await societyIsThere(link.eventId);
      return openInEvent(store, link.eventId, link.target);
    case 'invite':
      await societyIsThere(readInvite(link.token)?.eventId);
      return followInvite(store, link.token);
    case 'user':
      return openLinkedUser(store, link.userId);
    case 'newPassword':
      return openAuthStep(AUTH_CONTEXT.ENTER_NEW_PASSWORD, { token: link.token });
    case 'confirmation':
      return store.dispatch(confirmAccount(link.token));
    case 'login':
      return store.dispatch(handleCustomLogin(link));
    case 'nothing':
      return openOwnPage(url);
  }
}

const follow = (store: AppStore, url: string) =>
  open(store, url).catch((error: unknown) =>
    ErrorService.handleApiError({ error, context: 'Follow link' }),
  );

/** `first`: the link that started the app. A link service tells of it once more. */
function listen(store: AppStore, first: Promise<string | null>): void {
  const followNext = (url: string) => void follow(store, url);
  if (!HAS_LINK_SERVICE || !linkAttribution) return appLinks.listen(followNext);
  let isStarting = true;
  linkAttribution.subscribe(async (found) => {
    const wasStarting = isStarting;
    isStarting = false;
    const url = attributedLink(found);
    if (url) return wasStarting && url === (await first) ? undefined : followNext(url);
    if (found.error)
      ErrorService.handleApiError({ error: found.error, context: 'Link attribution' });
  });
}

/** Follows the link that started the app, and those that come later. */
export async function followLinks(store: AppStore): Promise<void> {
  const taken = appLinks.takeFirst();
  listen(store, taken);
  const first = await taken;
  if (first) await follow(store, first);
}
