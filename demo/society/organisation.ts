import type { DemoState, Grant, SignInWay } from '../state.ts';

/** Another organisation, whose members can sign in to the society's app with its accounts. */
export const ORGANISATION = { code: 'SEAMARK', name: 'Seamark Guild', client: 'orvane-app' };

/** Its members, each with an account at the society. */
const MEMBERS = [{ username: 'ines', password: 'Edelweiss27', accountId: 4711 }];

export const findMember = (username?: string, password?: string) =>
  MEMBERS.find((one) => one.username === username && one.password === password);

export function organisationSettings(way: SignInWay, server: string) {
  if (way === 'email') return { type: 'email' };
  return {
    type: 'custom',
    externalLoginSettings: {
      externalPravikLogin: ORGANISATION.code,
      signInButtonTitle: `Continue with ${ORGANISATION.name}`,
      accountCreationUrl: `${server}/organisation`,
      externalLoginOptions: {
        grantType: way === 'password' ? 'password' : 'code',
        host: server,
        authorizePath: '/oauth/authorize',
        logoutPath: '/oauth/logout',
        clientId: ORGANISATION.client,
        redirect_uri_path: 'auth/oauth/return',
        redirect_uri_path_encoded: true,
        pkce: true,
        scope: 'profile',
        organizationColor: '#1d4f8c',
        organizationLogoUrl: `${server}/api/data/imagefiles/logo-5.png`,
        forgotPasswordButtonTitle: 'Forgot your guild password?',
        forgotPasswordButtonLink: `${server}/organisation`,
      },
    },
  };
}

/** A code for the platform, good for one use. Without an account the member stays a guest. */
export function grant(state: DemoState, given: Grant): string {
  const code = `grant-${Object.keys(state.grants).length + 1}`;
  state.grants[code] = given;
  return code;
}
