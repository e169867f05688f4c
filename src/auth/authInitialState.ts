/** What the auth slice holds, and with what it starts. */

export type RequestStatus = { error: string; loading: boolean };

/** `url` is an address, or for "twitter" a handle. */
export type ProfileLink = { id?: number; type: string; url: string; updatedAt?: string };

/**
 * The shape of both `userData` and `tempUserData`. A missing `id` means that there is no account,
 * which is what `getUserExists` and `confirmTemporaryUser` test; accepting a policy goes by an
 * empty `email` instead.
 */
export type UserData = {
  id?: number;
  email: string;
  firstName: string;
  lastName: string;
  companyName: string;
  jobTitle: string;
  headline: string;
  role: string;
  imageUrl: string;
  coverUrl: string;
  color: string;
  userColor: string;
  chatAvailable: boolean;
  /**
   * When a waiting account is confirmed, the higher number wins: 1 on the account and 3 on the
   * known user with the same id give 3. A known user with another id counts as 0, which leaves 1.
   */
  acceptedPolicyVersion: number;
  /** Tokens of an outside organisation's login. */
  accessToken: string;
  /**
   * Filled only by a login that answers an `extraToken`: from `accessToken` "a" and `extraToken`
   * "b", "b" becomes `accessToken` and "a" comes here.
   */
  accessTokenOld: string;
  /**
   * `updateChatAccount` merges into this record and leaves the `jid` and `jpassword` beside it as
   * they were.
   */
  chat: { jid: string; jpassword: string };
  jid: string;
  jpassword: string;
  userGroups: { id: number | string }[];
  importedFields: string[];
  Links: ProfileLink[];
  /**
   * `setUserData` replaces this record whole, so it needs a complete one. A login that renews an
   * expired sign-in merges it field by field: an answer with only a city leaves `UserId` in place.
   */
  Contact: {
    id?: number;
    UserId?: number;
    city: string;
    createdAt: string;
    email: string;
    phone: string;
    phoneCode?: number | string | null;
    streetName: string;
    streetNumber: string;
    updatedAt: string;
    zip?: number | string;
  };
  /** null: none. */
  Country: {
    id?: number | null;
    alpha2code: string;
    createdAt: string;
    joinedAltSpellings: string;
    localName: string;
    locale: string;
    name: string;
    phoneCode?: number | string;
    updatedAt: string;
  } | null;
  CountryId?: number;
  createdAt: string;
  updatedAt: string;
  /** These come with the loaded profile only. */
  displayName?: string;
  title?: string;
  membershipType?: string | null;
  membershipExpiration?: string | null;
};

/**
 * `accessToken` is typed anew because a login may answer a record of tokens. `withPlainTokens` has
 * to turn it into texts before the answer goes into `userData`.
 */
export type LoginResponse = Partial<Omit<UserData, 'accessToken'>> & {
  token?: string;
  /**
   * Only an exact `true` makes the account wait in `tempUserData`; a login without this field lets
   * the user in.
   */
  noValidated?: boolean;
  accessToken?: string | { accessToken?: string; extraToken?: string };
  encryptedKovId?: string;
  eventContextId?: string;
};

export type ExternalLoginOptions = {
  clientId: string;
  grantType: string;
  authorizePath: string;
  authorizeUrl?: string;
  redirect_uri_path: string;
  redirect_uri_path_encoded: boolean;
  host: string;
  domain: string;
  logoutPath: string;
  scope: string;
  uniqueAuth: boolean;
  skipInfo: boolean;
  organizationColor: string;
  organizationLogoUrl: string;
  registerButtonTitle: string;
  registerButtonLink: string;
  forgotPasswordButtonTitle: string;
  forgotPasswordButtonLink: string;
  profileSync: boolean;
  pkce: boolean;
};

export type AuthSettings = {
  /**
   * Derived when the settings load, over whatever the answer says: true for each `type` but
   * "email", so "custom" gives true.
   */
  isExternal: boolean;
  type: string;
  externalProfileSync: string;
  externalLoginSettings: {
    externalPravikLogin: string;
    externalLoginType: string;
    signInButtonTitle: string;
    logo: string;
    externalProfileUrl?: string;
    accountCreationUrl?: string;
    externalLoginOptions: ExternalLoginOptions;
  };
  features: { sync: boolean; networking: boolean; socialwall: boolean; chat: boolean };
  logo: string;
  logoUrl?: string;
  headerLogo: string;
  organizationColor: string;
  organizationName: string;
  signInBackgroundImageUrl: string;
  headerLogoUrl: string;
  termsUrl: string;
  /**
   * Loaded settings replace the whole record, so the reducer puts an idle status back in.
   * `trackRequests` creates one where it is missing.
   */
  request: RequestStatus;
};

/**
 * The status lies among the policy's own fields, so loading the latest policy and accepting one,
 * also for an invite, share one `loading` and one `error`.
 */
export type Terms = RequestStatus & {
  url: string;
  version?: number;
  /** HTML */
  whatChanged: string;
  updatedAt: string;
  newVersionModalVisible: boolean;
  /** "signin" when the prompt follows a login. */
  context: string;
};

export type InvitedUser = { email: string; firstName: string; lastName: string; eventId: string };

/**
 * An empty `id` means that no event waits. `storeEventInstallContext` merges, so a field left out
 * keeps the value of the event before, for instance its `installImmediately`.
 */
export type EventInstallContext = {
  id: string;
  installImmediately?: boolean;
  /** A value of RESTRICTIONS. */
  restrictionType: string;
  groupCanAccessOnly?: number | string | null;
};

export type ProfileSettings = {
  /** Whose they are; "" for the society's. */
  eventId?: string;
  /** Address of a picture or a PDF. */
  digitalBadge: string | null;
  /** The newest one, and the event that it is for. */
  request: RequestStatus & { eventId?: string };
};

/** Names of the fields that follow one backend operation each. */
export type TrackedRequest =
  | 'pravikLogin'
  | 'checkEmail'
  | 'createAccount'
  | 'accountConfirmation'
  | 'accountValidation'
  | 'confirmationEmail'
  | 'forgotPassword'
  | 'resetPassword'
  | 'inviteSignInActivated'
  | 'inviteSetPassword';

/**
 * The record type demands a status for each name in `TrackedRequest`, so a new name also needs an
 * entry in `INITIAL_AUTH_STATE`, and one in `STATUS_OF` to be followed.
 */
export type AuthState = Record<TrackedRequest, RequestStatus> & {
  userData: UserData;
  /** An account whose e-mail address is not confirmed yet. */
  tempUserData: UserData;
  terms: Terms;
  /**
   * `getSignIn` asks this first, then `hasExpired`, then for an id in `tempUserData`; what passes
   * all three is a guest.
   */
  isAuthenticated: boolean;
  /** Their sign-in has run out, but `userData` still says whose the data on this device are. */
  hasExpired?: boolean;
  /**
   * This map and the next are keyed by event id. A missing entry reads as false, and uninstalling
   * the event deletes its entry from both.
   */
  signInCompleteVisibility: Record<string, boolean>;
  onBoardingVisibility: Record<string, boolean>;
  invited: InvitedUser;
  attendee: RequestStatus & { isAttendee: boolean };
  eventInstallContext: EventInstallContext;
  settings: AuthSettings;
  profileSettings: ProfileSettings;
  externalLoggedIn: boolean;
  /**
   * Has no initial value; signing out clears it by starting again from a state without it.
   */
  installEventWithoutSigning?: boolean;
};

/**
 * Many fields start with this same object. Reducers can still write to one of them, because Immer
 * copies what a draft changes: `loading` set on `pravikLogin` leaves `checkEmail` alone.
 */
const IDLE: RequestStatus = { error: '', loading: false };

/**
 * Lies under each new answer in `userFrom`, so fields that the backend leaves out become empty
 * rather than undefined. That spread is shallow: an answered `Contact` replaces this one whole. It
 * has no `id`, which is how the selectors know that nobody is there.
 */
export const EMPTY_USER: UserData = {
  email: '',
  firstName: '',
  lastName: '',
  companyName: '',
  jobTitle: '',
  headline: '',
  role: '',
  imageUrl: '',
  coverUrl: '',
  color: '',
  userColor: '',
  chatAvailable: false,
  acceptedPolicyVersion: 1,
  accessToken: '',
  accessTokenOld: '',
  chat: { jid: '', jpassword: '' },
  jid: '',
  jpassword: '',
  userGroups: [],
  importedFields: [],
  Links: [],
  Contact: {
    city: '',
    createdAt: '',
    email: '',
    phone: '',
    streetName: '',
    streetNumber: '',
    updatedAt: '',
  },
  Country: {
    alpha2code: '',
    createdAt: '',
    joinedAltSpellings: '',
    localName: '',
    locale: '',
    name: '',
    updatedAt: '',
  },
  createdAt: '',
  updatedAt: '',
};

/**
 * Stands until the society's own settings are loaded. `type` and `isExternal` have to agree here
 * by hand, as the reducer derives the one from the other only for loaded settings.
 */
const LOGIN_SETTINGS: AuthSettings = {
  isExternal: false,
  type: 'email',
  externalProfileSync: '',
  externalLoginSettings: {
    externalPravikLogin: '',
    externalLoginType: '',
    signInButtonTitle: '',
    logo: '',
    externalLoginOptions: {
      clientId: '',
      grantType: '',
      authorizePath: '',
      redirect_uri_path: '',
      redirect_uri_path_encoded: false,
      host: '',
      domain: '',
      logoutPath: '',
      scope: '',
      uniqueAuth: false,
      skipInfo: false,
      organizationColor: '',
      organizationLogoUrl: '',
      registerButtonTitle: '',
      registerButtonLink: '',
      forgotPasswordButtonTitle: '',
      forgotPasswordButtonLink: '',
      profileSync: false,
      pkce: false,
    },
  },
  features: { sync: false, networking: false, socialwall: false, chat: false },
  logo: '',
  headerLogo: '',
  organizationColor: '',
  organizationName: '',
  signInBackgroundImageUrl: '',
  headerLogoUrl: '',
  termsUrl: '',
  request: IDLE,
};

/**
 * Signing out returns to this state too, with the login settings and, if asked, the waiting event
 * carried over. A new field is therefore lost at sign-out unless the `loggedOut` case picks it.
 * `forgetRestrictions` takes its empty values from here as well.
 */
export const INITIAL_AUTH_STATE: AuthState = {
  userData: EMPTY_USER,
  tempUserData: EMPTY_USER,
  terms: {
    url: '',
    whatChanged: '',
    updatedAt: '',
    loading: false,
    error: '',
    newVersionModalVisible: false,
    context: '',
  },
  pravikLogin: IDLE,
  checkEmail: IDLE,
  createAccount: IDLE,
  accountConfirmation: IDLE,
  accountValidation: IDLE,
  confirmationEmail: IDLE,
  forgotPassword: IDLE,
  resetPassword: IDLE,
  inviteSignInActivated: IDLE,
  inviteSetPassword: IDLE,
  isAuthenticated: false,
  signInCompleteVisibility: {},
  onBoardingVisibility: {},
  invited: { email: '', firstName: '', lastName: '', eventId: '' },
  attendee: { isAttendee: false, loading: false, error: '' },
  eventInstallContext: { id: '', restrictionType: '' },
  settings: LOGIN_SETTINGS,
  profileSettings: { digitalBadge: '', request: IDLE },
  externalLoggedIn: false,
};
