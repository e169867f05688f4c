import document from '../../../.build/config.json';

/** Older builds write their switches as texts. */
export type Switch = boolean | 'true' | 'false';

export type StringEntry = { default?: unknown; [locale: string]: unknown };

export type BrandColors = {
  primary: string;
  secondary: string;
  contrast: string;
  welcomeScreen?: string;
  highlighted?: string;
  installationColor?: string;
};

export type DateTimeFormats = {
  longDateFormat: string;
  shortDateFormat: string;
  dayMonthDateFormat: string;
  dayMonthYearDateFormat: string;
  timeFormat: string;
  pickerDateFormat: string;
  locale?: string;
};

export type EventOverrides = {
  all?: { color?: Partial<BrandColors>; terms?: Record<string, string> };
};

export type BuildProperties = {
  build: { version: string; buildVersion: string };
  server: { url: string };
  oneSignal: { appId: string };
  app: {
    id: string;
    name: string;
    bundleId: string;
    isSingleConference?: Switch;
    enableChat?: Switch;
    chatHost: string;
    pravikUrl: string;
    branchDefaultShortUrlDomain: string;
  };
  datetime: { default: DateTimeFormats };
  color: BrandColors;
  events: Record<string, EventOverrides>;
  google: { firebaseEnabled: boolean };
  screenshotsForEvent?: string;
  singleConferenceDataVersion?: { value: number | string };
};

/** Addresses of the app's maker, the same for most of its customers. */
export type MakerSettings = {
  /** Origins of the studio release server, without a "/" at the end. */
  studio: { live: string; staging: string; development: string };
  /** Parts of the backend's address that tell a staging or development backend. */
  backendHosts: { staging: string; development: string };
  /** Empty: no crash reports. */
  crashReportDsn: string;
  /** Part of the address of videos that play in a web view. */
  videoHost: string;
  productPage: string;
  productDomain: string;
  termsPage: string;
  policyPage: string;
  social: { facebook: string; twitter: string; linkedIn: string; youTube: string };
};

export type BuildConfig = {
  /** Settings, and beside them the customer's texts by their key. */
  properties: BuildProperties & Record<string, unknown>;
  maker: MakerSettings;
  isKOVApp?: boolean;
  hasLinkService: boolean;
  /** Grid entry of the one event of a single-event edition, for a start without a network. */
  singleEvent?: { id: string; name: string; [field: string]: unknown };
  /** Addresses that replace the derived ones, to try the app with other servers. */
  addresses?: { socket?: string; studio?: string; chat?: string; push?: string; video?: string };
  screenshotting?: { ios?: boolean; android?: boolean };
  /** Hosts to which a link may hand the user's access token; none listed: any. */
  linkTokenHosts?: string[];
};

/** What the build step wrote for the chosen customer. */
export const buildConfig = document as unknown as BuildConfig;
