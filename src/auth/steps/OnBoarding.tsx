/*
 * Draws the card that asks the user to sign in, under a heading that fits the reason. The reason
 * comes from the event to be installed, the current event or the route, while the settings add a
 * colour and perhaps a link to an outside account page. SignInButtons takes the place of
 * AuthLayer's own button.
 */
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { getCurrentEvent } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { openLinkInNativeBrowser } from '../../links/openLinkInNativeBrowser';
import {
  getAuthSettings,
  getEventInstallContext,
  getOnBoardingVisibility,
  RESTRICTIONS,
  setOnBoardingVisibility,
} from '../authState';
import { AuthLayer } from './AuthLayer';
import { SignInButtons } from './SignInButtons';

/**
 * Both are text keys, which OnBoarding translates.
 */
type Reason = [title: string, subtitle: string];

/** Why the user is asked to sign in. */
function useReason(): Reason {
  const { pageAccessSignInRequired } = useRouteParams<'AuthMainScreen'>();
  const { restrictionType } = useSelector(getEventInstallContext);
  const { groupCanSignOnly } = useSelector(getCurrentEvent);
  // The first match wins, so the event to be installed outranks the current one. With SIGN_IN set
  // and groupCanSignOnly true, the heading speaks of signing in for the event.
  if (restrictionType === RESTRICTIONS.ATTENDEE)
    return ['authAttendeeRequiredTitleForEvent', 'authAttendeeRequiredSubtitleForEvent'];
  if (restrictionType === RESTRICTIONS.SIGN_IN)
    return ['authSignInRequiredTitleForEvent', 'authSignInRequiredSubtitleForEvent'];
  if (groupCanSignOnly)
    return ['authAttendeeRequiredTitleSignin', 'authAttendeeRequiredSubtitleSignin'];
  if (pageAccessSignInRequired)
    return ['authSignInRequiredTitleForPage', 'authSignInRequiredSubtitleForPage'];
  return ['authSignInOnBoardingTitle', 'authSignInOnBoardingSubtitle'];
}

/** Asks to sign in, for an event, for a page, or once in each event. */
export function OnBoarding() {
  const [title, subtitle] = useReason();
  const settings = useSelector(getAuthSettings);
  // False or empty unless external sign-in is on and has an address, and the link is left out
  // then.
  const accountPage = settings.isExternal && settings.externalLoginSettings.accountCreationUrl;
  const openAccountPage = () => void openLinkInNativeBrowser({ url: accountPage || '' });
  const { id } = useSelector(getCurrentEvent);
  const isPrompt = useSelector(getOnBoardingVisibility);
  const dispatch = useAppDispatch();
  // An effect event sees the values of the latest render without being a dependency of the effect.
  const markAsSeen = useEffectEvent(() => {
    if (isPrompt) dispatch(setOnBoardingVisibility(id, false));
  });
  // Runs on mounting only, so the prompt counts as seen once shown, whether or not the user signs
  // in.
  useEffect(() => markAsSeen(), []);
  return (
    <AuthLayer
      title={translate(title)}
      subtitle={translate(subtitle)}
      color={settings.externalLoginSettings?.externalLoginOptions?.organizationColor}
      links={
        accountPage ? [{ label: translate('authNoAccountYet'), onPress: openAccountPage }] : []
      }
    >
      <SignInButtons />
    </AuthLayer>
  );
}
