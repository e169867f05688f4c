import { NavigationService } from '../../app/NavigationService';
import type { RouteTarget } from '../../app/routes';
import { getSocietyEventData, getSocietyId } from '../../app/selectors';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { TILE_TYPE } from '../../app/tiles';
import { leaveForms } from '../../app/typedForms';
import { navigateIfLoggedIn } from '../../components/buttons/navigateIfLoggedIn';
import { toNamedPost } from '../../wall/openWall';
import { buildBanner, type Banner } from '../banner/eventBanner';
import { NOTIFICATION_TYPE } from '../centre/notificationState';
import type { Announcement } from '../feed/feedState';
import { loadEventNewsFeed, loadSocietyNewsFeed } from '../feed/newsActions';
import type { Push } from './readPush';

const CONVERSATIONS: RouteTarget = {
  stackName: 'PersonalScreenStack',
  screenName: 'MyConversations',
};
const CONTACTS: RouteTarget = { stackName: 'PersonalScreenStack', screenName: 'MyContacts' };

const openList = (target: RouteTarget) =>
  void leaveForms(() => navigateIfLoggedIn(target), target.stackName);

const getEvent = ({ eventId }: Push) => getSocietyEventData(store.getState(), eventId);

const toMessage = ({ id, newsId, text, eventId }: Push, body = ''): Announcement => ({
  _id: newsId ?? id,
  subject: text,
  body,
  date: '',
  event: eventId,
});

async function loadMessage(push: Push): Promise<Announcement | undefined> {
  const { eventId = '', newsId } = push;
  const isEvent = getEvent(push)?.type === TILE_TYPE.EVENT;
  if (!isEvent && eventId !== getSocietyId(store.getState())) return undefined;
  const load = isEvent ? loadEventNewsFeed : loadSocietyNewsFeed;
  const news = await store.dispatch(load(eventId, false));
  return news.find(({ _id }) => _id === newsId);
}

/** What is no longer published is not announced. */
async function buildNewsBanner(push: Push, isInFront: boolean): Promise<Banner | undefined> {
  const { eventId } = push;
  const load = () => loadMessage(push);
  if (!isInFront) return buildBanner({ eventId, message: toMessage(push), loadMessage: load });
  const message = await load();
  return message && buildBanner({ eventId, message });
}

/** For something of the member's own, whatever is open. */
function buildPersonalBanner(push: Push, target: RouteTarget, isInFront: boolean) {
  // Who looks at the list already sees what has come.
  if (isInFront && NavigationService.getCurrentRouteName() === target.screenName) return undefined;
  const onPress = () => openList(target);
  return { message: toMessage(push), showIcon: false, onPress };
}

function buildMeetingBanner(push: Push): Banner {
  const event = getEvent(push);
  const templates = [{ key: '__event', value: event?.name }];
  const body = event ? translate('chatAppointmentOpenEvent', undefined, templates) : '';
  const open = () => openList(CONVERSATIONS);
  return buildBanner({ eventId: push.eventId, message: toMessage(push, body), open });
}

function buildPostBanner(push: Push): Banner {
  const { eventId, postObject } = push;
  const open =
    eventId && postObject
      ? () => void leaveForms(() => toNamedPost(postObject, eventId), 'PostDetailStack')
      : undefined;
  return buildBanner({ eventId, message: toMessage(push), open });
}

/** What a message shows while the app is in front, and where its tap leads. */
export async function buildPushBanner(push: Push, isInFront: boolean): Promise<Banner | undefined> {
  switch (push.kind) {
    case NOTIFICATION_TYPE.NEWS:
      return buildNewsBanner(push, isInFront);
    case NOTIFICATION_TYPE.APPOINTMENT:
      return buildMeetingBanner(push);
    case NOTIFICATION_TYPE.CONTACT_REQUEST:
    case NOTIFICATION_TYPE.CONTACT_ACCEPT:
      return buildPersonalBanner(push, CONTACTS, isInFront);
    case NOTIFICATION_TYPE.SOCIAL_FEED_LIKE:
    case NOTIFICATION_TYPE.SOCIAL_FEED_COMMENT:
      return buildPostBanner(push);
    default:
      return buildPersonalBanner(push, CONVERSATIONS, isInFront);
  }
}
