/*
 * Builds the address of an outside sign-in page, either from a template in the settings or from
 * its separate parts. The login's context travels in the encoded state, together with the app
 * address that the answer should be sent on to. With PKCE, a fresh challenge is fetched first: its
 * uid goes into the state, the challenge itself into the assembled query.
 */
import { BUNDLE_ID, PRAVIK_URL } from '../../app/build/properties';
import type { AppState } from '../../app/store';
import { appLinks } from '../../platform/services/appLinks';
import { authApi } from '../authApi';
import { getAuthSettings, type ExternalLoginOptions } from '../authState';
import { encodeState, getOAuthState } from './oauthParameters';

type Challenge = { uid: string; challenge: string };

function ownAddress(options: ExternalLoginOptions, state: string, pkce?: Challenge): string {
  const { host, authorizePath, clientId, scope } = options;
  const target = `${PRAVIK_URL}${options.redirect_uri_path}`;
  const redirect = options.redirect_uri_path_encoded ? encodeURIComponent(target) : target;
  // Parts that are undefined or empty are filtered out before joining, so a missing scope leaves
  // no stray `&`.
  const query = [
    `redirect_uri=${redirect}`,
    'response_type=code',
    `client_id=${clientId}`,
    `state=${state}`,
    pkce && `code_challenge=${pkce.challenge}&code_challenge_method=S256`,
    scope && `scope=${scope}`,
  ];
  return `${host}${authorizePath}?${query.filter(Boolean).join('&')}`;
}

/** Where members of the outside organisation sign in. Good for one login. */
export async function constructExternalOAuthUrl(state: AppState): Promise<string> {
  const { externalLoginOptions: options } = getAuthSettings(state).externalLoginSettings;
  const pkce = options.pkce ? await authApi.generatePKCEChallenge() : undefined;
  const encoded = encodeState({
    ...getOAuthState(state),
    redirectDataTo: `${appLinks.ownAddress || `${BUNDLE_ID}:/`}/handleCustomLogin`,
    ...(pkce && { pkceUid: pkce.uid }),
  });
  return options.authorizeUrl
    ? options.authorizeUrl.replace('__state', () => encoded)
    : ownAddress(options, encoded, pkce);
}
