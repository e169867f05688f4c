/*
 * Chooses the sign-in buttons from the auth settings in the store: a spinner during the first
 * load, a single email button, or an organisation button with an optional email button below. The
 * organisation button opens either an external login page or a password step inside the app. For
 * the page, an address is built ahead on mount, used up by one press, and built anew for later
 * presses. If the settings fail to load before any have arrived, the retry hook is given a way to
 * ask again.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector, useStore } from 'react-redux';

import { AUTH_CONTEXT, AUTH_TYPE, GRANT_TYPE } from '../../app/authSteps';
import { ErrorService } from '../../app/ErrorService';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useBusy } from '../../app/hooks/useBusy';
import { useRetry } from '../../app/hooks/useRetry';
import { getSocietySettings } from '../../app/selectors';
import type { AppStore } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { ButtonWithLeftIcon } from '../../components/buttons/ButtonWithLeftIcon';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { openAuthStep } from '../../links/openAuthStep';
import { getAuthSettings, getIsAuthenticated } from '../authState';
import { constructExternalOAuthUrl } from '../outsideLogin/constructExternalOAuthUrl';
import { openExternalLogin } from '../outsideLogin/externalLogin';
import { loadAuthSettings } from '../settingsActions';

const openEmail = () => openAuthStep(AUTH_CONTEXT.ENTER_EMAIL);

/** Colour of organisations that name none. */
export const AUTH_DEFAULT = '#054289';

/** Browsers open a page only right after a press: its address should be there by then. */
function usePreparedAddress(isNeeded: boolean) {
  const { getState } = useStore() as AppStore;
  const address = useRef<Promise<string | undefined>>(undefined);
  // An effect event sees the latest getState without being a dependency, so preparation runs on
  // mount and when isNeeded changes, not after each render.
  const prepare = useEffectEvent(() => {
    // A failure stays silent here, since nobody has pressed yet. It becomes undefined, the press
    // builds the address again, and an error from that second attempt reaches the alert.
    address.current = constructExternalOAuthUrl(getState()).catch(() => undefined);
  });
  useEffect(() => {
    if (isNeeded) prepare();
  }, [isNeeded]);
  return async () => {
    // Waits for a preparation still under way instead of starting another beside it.
    const prepared = await address.current;
    // One prepared address serves one press: the next press finds undefined here and builds its
    // own from the state of that moment.
    address.current = undefined;
    return prepared ?? constructExternalOAuthUrl(getState());
  };
}

function OrganisationButton({ disabled }: { disabled: boolean }) {
  const { signInButtonTitle, externalLoginOptions: options } =
    useSelector(getAuthSettings).externalLoginSettings;
  // An empty colour falls back too, which ?? would not do.
  const color = options.organizationColor || AUTH_DEFAULT;
  const hasPage = options.grantType !== GRANT_TYPE.PASSWORD;
  const takeAddress = usePreparedAddress(hasPage);
  const { isBusy, whileBusy } = useBusy();
  // The member's profile is still on its way.
  const isSignedIn = useSelector(getIsAuthenticated);
  // Both the building of the address and the opening of the page are awaited inside the try, so a
  // rejection of either ends in the alert.
  const openPage = async () => {
    try {
      await openExternalLogin(await takeAddress(), color);
    } catch (error) {
      ErrorService.showErrorAlert({ error, context: 'construct external oauth' });
    }
  };
  return (
    <ButtonWithLeftIcon
      title={signInButtonTitle}
      bgColor={color}
      imgSource={options.organizationLogoUrl}
      loading={isBusy || isSignedIn}
      disabled={disabled}
      onPress={() =>
        hasPage ? void whileBusy(openPage) : openAuthStep(AUTH_CONTEXT.GRANT_TYPE_PASSWORD)
      }
    />
  );
}

/** The ways in that the society offers. */
export function SignInButtons() {
  const { type, externalLoginSettings, request, termsUrl } = useSelector(getAuthSettings);
  // A missing flag counts as enabled. The buttons are disabled only if there is a parentId and the
  // flag is false; without a parentId the flag has no effect.
  const { parentId, pravikEnabled = true } = useSelector(getSocietySettings);
  // The gate of a single event can come up before the society has told anything.
  const disabled = !!parentId && !pravikEnabled;
  const { primary = '' } = useTheme().colors;
  const dispatch = useAppDispatch();
  // Nobody knows them before the first answer, which brings this address or none at all.
  const isUnknown = termsUrl === '';
  // The usual way in stays there while they are asked for again.
  const [isRetrying, setIsRetrying] = useState(false);
  // Stops applying as soon as termsUrl is anything but the empty string, undefined included, even
  // if a later request fails.
  useRetry(isUnknown && !!request?.error, () => {
    setIsRetrying(true);
    return dispatch(loadAuthSettings());
  });
  // On the first load isRetrying is false and the spinner shows. Once a retry has begun the flag
  // stays true, so later loads fall through to the buttons.
  if (request?.loading && isUnknown && !isRetrying) return <ActivityIndicator />;
  const email = { title: translate('loginMainButtonPravik'), onPress: openEmail };
  if (type === AUTH_TYPE.EMAIL)
    return <ButtonWithLeftIcon {...email} bgColor={primary} disabled={disabled} />;
  if (type !== AUTH_TYPE.CUSTOM) return null;
  return (
    <View style={styles.column}>
      <OrganisationButton disabled={disabled} />
      {!externalLoginSettings.externalLoginOptions.uniqueAuth && (
        <ButtonWithLeftIcon
          {...email}
          iconName="email"
          iconColor={Palette.BLACK_87}
          disabled={disabled}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ column: { gap: spacing.m } });
