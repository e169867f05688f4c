import { buildConfig, type Switch } from './buildConfig';
import { toHttpAddress, toSocketAddress } from './serverAddress';

const { properties, maker, addresses = {} } = buildConfig;
const { app } = properties;

const isOn = (value: Switch | undefined) => value === true || value === 'true';

export const PROPERTIES = properties;
export const DATE_TIME = properties.datetime;
export const COLOR = properties.color;
export const EVENTS = properties.events;

/** The society's id. */
export const PARENT_ID = app.id;
export const APP_NAME = app.name;
export const BUNDLE_ID = app.bundleId;
export const IS_SINGLE_EVENT = isOn(app.isSingleConference);
export const NETWORKING_ENABLED = app.enableChat;
export const BRANCH_IO_URL_DOMAIN = app.branchDefaultShortUrlDomain;
/** An attribution service reports the links in place of the system. */
export const HAS_LINK_SERVICE = buildConfig.hasLinkService;

/** Ends with "/". */
export const PRAVIK_URL = toHttpAddress(app.pravikUrl);
export const PRAVIK_SOCKET_URL = toSocketAddress(
  addresses.socket ?? PRAVIK_URL.replace(/^([a-z]+:\/\/.*?)\/\/.*$/i, '$1'),
);
/** Without "/" at the end, as the next one. */
export const CONFIGURATOR_URL = toHttpAddress(properties.server.url);
export const ZUVO_STUDIO_URL = toHttpAddress(addresses.studio ?? studioFor(PRAVIK_URL));

export const CHAT_HOST = app.chatHost;
export const CHAT_URL = toSocketAddress(addresses.chat ?? `wss://${CHAT_HOST}:5443/ws`);
export const CHAT_ENABLED = true;

export const GOOGLE_ANALYTICS_ENABLED = properties.google.firebaseEnabled;
export const ONE_SIGNAL_APP_ID = properties.oneSignal.appId;
/** Empty in most builds. */
export const PUSH_STAND_IN_URL = addresses.push ?? '';
/** Where browsers that show their cameras to each other meet; empty in builds with a video service. */
export const VIDEO_SIGNALS_URL = addresses.video ?? '';
export const SENTRY_DSN = maker.crashReportDsn;

export const BUILD_INFO = properties.build;
export const EVENT_ID_TO_SCREENSHOT = properties.screenshotsForEvent;
export const SINGLE_EVENT_INITIAL_DATA_VERSION = properties.singleConferenceDataVersion?.value;
/** Without an `id` in a build that brings no event along. */
export const SINGLE_EVENT = buildConfig.singleEvent ?? { empty: true };
export const IS_KOV_APP = buildConfig.isKOVApp;

/** The maker's own pages: product, social networks, default terms and policy. */
export const MAKER = maker;

function studioFor(backend: string) {
  const { studio, backendHosts } = maker;
  if (backend.includes(backendHosts.staging)) return studio.staging;
  return backend.includes(backendHosts.development) ? studio.development : studio.live;
}
