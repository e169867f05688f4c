/*
 * Builds the backend requests for a member's own profile, password, account deletion and the
 * country list. Each method describes one request and hands it to callApi, or to callForAnswer
 * where the response body matters to the caller. A profile save first passes through changesOf,
 * which cuts the edited profile down to what has to be sent. Calls under USERS and the outside
 * sync demand a signed-in user, while those for countries carry no such restriction.
 */
import { callApi, callForAnswer, type ApiCall } from '../app/requests/callApi';
import type { CountryRecord } from './countries/countriesState';
import type { ProfileFields } from './editedProfile';
import type { FullProfile } from './usersApi';

const USERS = '/api/entities/users';
const COUNTRIES = '/api/entities/countries';
const signedIn = { needsAuthenticatedUser: true };

/**
 * The path is put behind USERS, so send('PUT', 'password', data) goes to
 * /api/entities/users/password. Alerts stay on for these requests, because hideAlert is not set.
 */
const send = (method: string, path: string, data: object): ApiCall => ({
  apiConfig: { method, url: `${USERS}/${path}`, data },
  restrictions: signedIn,
});

/** Links and the country go only when they were changed. */
function changesOf(profile: ProfileFields) {
  const { companyName, firstName, headline, jobTitle, lastName, title } = profile;
  const { imageUrl, coverUrl, Country, Links, Contact } = profile;
  const { id, city, email, phone, phoneCode, streetName, streetNumber, zip } = Contact;
  // Spreading a falsy value adds nothing, so countryId is missing unless the country changed; a
  // changed country without an id goes as null. With two links of which one has shouldUpdate,
  // links holds that one, and with none it is an empty array. A link or contact without an id is
  // sent without the key. The contact's other fields go with every save.
  return {
    info: { companyName, firstName, headline, jobTitle, lastName, title, imageUrl, coverUrl },
    ...(Country?.shouldUpdate && { countryId: Country.id ?? null }),
    links: Links.filter(({ shouldUpdate }) => shouldUpdate).map((link) => ({
      ...(link.id && { id: link.id }),
      url: link.url,
      type: link.type,
    })),
    contact: {
      ...(id && { id }),
      ...{ city, email, phone, phoneCode, streetName, streetNumber, zip },
    },
  };
}

/** Number or text. */
type Version = number | string;

export const profileApi = {
  getFullProfile: () =>
    callForAnswer<FullProfile>({
      apiConfig: { url: `${USERS}/fullProfile/me` },
      restrictions: signedIn,
      // Nobody asked for it: what the device knows shows meanwhile.
      hideAlert: true,
    }),
  /** Has the backend take the profile over from the outside organisation. */
  syncExternalProfile: (code: string) =>
    callApi({
      apiConfig: { url: `/auth/oauth/${encodeURIComponent(code)}/profileSync` },
      restrictions: signedIn,
      hideAlert: true,
    }),
  updateFullProfile: ({ data }: { data: ProfileFields }) =>
    callApi(send('PATCH', 'me', changesOf(data))),
  /** Fails with "Forbidden" when the old one is wrong. */
  changePassword: (data: { oldPassword: string; newPassword: string }) =>
    callApi(send('PUT', 'password', data)),
  /** Follows a failure, of which the member hears once. */
  checkPassword: (data: { password: string }) =>
    callForAnswer<{ isMatch: boolean }>({
      apiConfig: { method: 'POST', url: `${USERS}/checkPassword`, data },
      restrictions: signedIn,
      hideAlert: true,
    }),
  /** Has the code e-mailed. */
  getDeleteAccountCode: () =>
    callApi({
      apiConfig: { url: `${USERS}/getDeleteAccountCode` },
      restrictions: signedIn,
    }),
  verifyDeleteAccountCode: (data: { code: number }) =>
    callForAnswer<{ isMatch: boolean }>(send('POST', 'verifyDeleteAccountCode', data)),
  deleteAccount: () =>
    callApi({
      apiConfig: { method: 'DELETE', url: `${USERS}/deleteMyAccount` },
      restrictions: signedIn,
    }),
  getCountriesVersion: () =>
    callForAnswer<{ version: Version }>({
      apiConfig: { url: `${COUNTRIES}/version` },
      hideAlert: true,
    }),
  getCountries: () =>
    callForAnswer<{ version: Version; countries: CountryRecord[] }>({
      apiConfig: { url: COUNTRIES },
      hideAlert: true,
    }),
};
