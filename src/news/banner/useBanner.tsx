/*
 * Holds one banner in state and returns its element together with `show`, where a newer banner
 * replaces the one before.
 */
import { useState } from 'react';

import { SLIDING, type Banner } from './eventBanner';
import { NotificationInApp } from './NotificationInApp';

/** A place above every screen for one banner at a time. */
export function useBanner() {
  const [banner, show] = useState<Banner>();
  const hide = () => show(undefined);
  const open = () => {
    hide();
    // `hide` only affects the next render, so this `banner` can still be followed.
    if (banner) setTimeout(banner.onPress, SLIDING);
  };
  const element = (
    <NotificationInApp
      isVisible={!!banner}
      iconUrl={banner?.icon}
      message={banner?.message}
      showIcon={banner?.showIcon}
      onHide={hide}
      onPress={open}
    />
  );
  return { element, show };
}
