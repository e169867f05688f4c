/*
 * Feeds `AboutThisApp` from the store and from a version check that runs once when the page opens.
 * The two kinds of update go different ways: a newer app leads out to the store's page, while
 * newer event data opens `UpdateComponent` beside the page's content. Only the app's version is
 * kept in local state; the event's comes from the configuration in the store.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';

import { BUILD_INFO, MAKER } from '../../app/build/properties';
import {
  getConfiguration,
  getCurrentEvent,
  getIsEventLevel,
  getSocietySettings,
} from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { getAuthSettings } from '../../auth/authState';
import { useNavigationModalOptions } from '../../components/header/useNavigationModalOptions';
import { getReleaseInformation } from '../../content/releaseInformation';
import { UpdateComponent } from '../../installing/update/UpdateComponent';
import { navigateToUrl } from '../../links/navigateToUrl';
import { openLinkInNativeBrowser } from '../../links/openLinkInNativeBrowser';
import { checkStoreVersion, type StoreVersion } from '../../platform/services/storeVersion';
import { AboutThisApp } from './AboutThisApp';

/** What the stores and the event's server have that is newer than this device. */
function useNewerVersions(eventId: string): StoreVersion | undefined {
  // Undefined until the check has answered, and for good if it fails; the page reads both as "no
  // update".
  const [storeVersion, setStoreVersion] = useState<StoreVersion>();
  // As an effect event it can read `eventId` without being a dependency, so the empty list below
  // holds: one round of questions per mount, and none when the event changes later.
  const ask = useEffectEvent(() => {
    if (eventId) void getReleaseInformation({ eventId });
    // The second handler swallows a failed check, which would otherwise end as an unhandled
    // rejection.
    checkStoreVersion(BUILD_INFO.version).then(setStoreVersion, () => undefined);
  });
  useEffect(() => ask(), []);
  return storeVersion;
}

export function AboutThisAppContainer() {
  const event = useSelector(getCurrentEvent);
  const isEventLevel = useSelector(getIsEventLevel);
  const { update } = useSelector(getConfiguration);
  // An empty `termsUrl` counts as missing: `||` then falls back to the maker's own page.
  const { termsUrl } = useSelector(getAuthSettings);
  const { appVersion } = useSelector(getSocietySettings);
  const storeVersion = useNewerVersions(event.id);
  // Set by the button and cleared by cancelling. The component also needs `update.needsUpdate`, so
  // it goes away by itself once the data is current.
  const [isUpdating, setIsUpdating] = useState(false);
  useNavigationModalOptions({ title: translate('aboutAppWindowTitle') });

  // Without a policy its link is hidden, so the empty address given to `open` below only satisfies
  // the type.
  const policy = appVersion?.privacyPolicy;
  const open = (url: string, title: string) => void navigateToUrl(url, translate(title));
  return (
    <>
      <AboutThisApp
        buildInfo={BUILD_INFO}
        currentRelease={update.currentRelease}
        appShouldUpdate={storeVersion?.needsUpdate ?? false}
        dataShouldUpdate={update.needsUpdate}
        showEventDataVersionInfo={isEventLevel}
        showTermsAndConditions
        showPrivacyPolicy={!!policy}
        onAppUpdate={() => void openLinkInNativeBrowser({ url: storeVersion?.storeUrl ?? '' })}
        onUpdateEvent={() => setIsUpdating(true)}
        onNavigateToTermsAndConditions={() =>
          open(termsUrl || MAKER.termsPage, 'termsAndConditionsLabelButton')
        }
        onNavigateToPrivacyPolicy={() => open(policy ?? '', 'privacyLabelButton')}
      />
      {isUpdating && update.needsUpdate && (
        <UpdateComponent event={event} visible onUpdateCancel={() => setIsUpdating(false)} />
      )}
    </>
  );
}
