import { useEffect } from 'react';
import { useStore } from 'react-redux';

import { PushService } from '../../app/PushService';
import { getInstalledEventIds } from '../../app/selectors';
import type { AppStore } from '../../app/store';
import type { PushEvent } from '../../platform/services/push';
import type { Banner } from '../banner/eventBanner';
import { useBanner } from '../banner/useBanner';
import { whenScreensReady } from '../banner/whenScreensReady';
import { loadHasUnreadNotifications, markUnread } from '../centre/notificationActions';
import { NOTIFICATION_TYPE } from '../centre/notificationState';
import { buildPushBanner } from './pushBanner';
import { readPush } from './readPush';

/** An event may have gone while the push service could not be reached. */
function removeTagsForNotInstalledEvents({ getState }: AppStore): void {
  PushService.getTags((tags) => {
    const installed = getInstalledEventIds(getState());
    for (const [key, value] of Object.entries(tags ?? {}))
      if (!/userId|is_member/.test(key) && !installed.includes(value)) PushService.deleteTag(key);
  });
}

const isNews = ({ kind }: ReturnType<typeof readPush>) => kind === NOTIFICATION_TYPE.NEWS;

function listen(store: AppStore, show: (banner: Banner) => void): () => void {
  const onForeground = async (event: PushEvent) => {
    event.preventDefault?.();
    const push = readPush(event);
    const banner = await buildPushBanner(push, true);
    if (banner) show(banner);
    if (isNews(push)) store.dispatch(markUnread());
  };
  const onOpened = (event: PushEvent) =>
    whenScreensReady(async () => {
      const push = readPush(event);
      const banner = await buildPushBanner(push, false);
      banner?.onPress();
      if (isNews(push)) void store.dispatch(loadHasUnreadNotifications());
    });
  PushService.setNotificationWillShowInForegroundHandler(onForeground)();
  PushService.setNotificationOpenedHandler(onOpened)();
  return () => {
    PushService.removeEventListener('foregroundWillDisplay', onForeground);
    PushService.removeEventListener('click', onOpened);
  };
}

/** Shows push messages that come while the app is in use, and leads where they point. */
export function ExternalNotificationHandler() {
  const store = useStore() as unknown as AppStore;
  const { element, show } = useBanner();
  useEffect(() => {
    removeTagsForNotInstalledEvents(store);
    PushService.setup();
    return listen(store, show);
  }, [store, show]);
  return element;
}
