// All settings of a customer's config.json. The check of a build, the types in the app and the list in
// custom/README.md come from here.
//
//   is        what the value must be: one of `kinds`. A group has `members` instead, a table one for `each`
//   about     what it is for
//   optional  it may be missing
//   own       a release can't have the demo's
//   until     who may replace it while the app runs
//   forTools  it doesn't ship with the app

const isText = (value) => typeof value === 'string';
const matches = (pattern) => (value) => isText(value) && pattern.test(value);
const host = /^([a-z0-9-]+\.)+[a-z0-9-]+$/i;

/** What a value can be: whether it is that, and how to say so. */
export const kinds = {
  anything: [() => true, 'anything'],
  text: [matches(/\S/), 'a text'],
  textOrNone: [isText, 'a text, "" for none'],
  number: [(value) => /^\d+$/.test(value), 'a whole number'],
  flag: [(value) => typeof value === 'boolean', 'true or false'],
  // Older builds write them as texts.
  switch: [(value) => [true, false, 'true', 'false'].includes(value), 'true or false'],
  id: [matches(/^[0-9a-f]{24}$/), '24 lowercase hexadecimal characters'],
  color: [matches(/^#[0-9a-f]{6}$/i), 'a colour such as "#12474d"'],
  address: [matches(/^https?:\/\/[^/]/i), 'a web address such as "https://example.org"'],
  socket: [matches(/^(http|ws)s?:\/\/[^/]/i), 'an address such as "wss://example.org/ws"'],
  host: [matches(/^[\w.-]+$/), 'a host name such as "chat.example.org"'],
  hostOrNone: [
    (value) => value === '' || matches(host)(value),
    'a host name such as "links.example.org", "" for none',
  ],
  hosts: [
    (value) => Array.isArray(value) && value.every(matches(host)),
    'a list of host names such as ["members.example.org"]',
  ],
  appleTeam: [matches(/^[A-Z0-9]{10}$/), 'the ten letters and digits of the Apple developer team'],
  fingerprint: [
    matches(/^([0-9A-F]{2}:){31}[0-9A-F]{2}$/),
    'the SHA-256 fingerprint of the Android store\'s signing key, such as "0A:1B:..."',
  ],
};

/** Of other build tools, which older files hold. */
const toolData = /** @type {const} */ ({ is: 'anything', optional: true, forTools: true });

const version = /** @type {const} */ ({
  version: { is: 'text', about: 'the version that stores show, such as `2.1.0`' },
  buildVersion: { is: 'text', about: 'the same as "About this app" shows it' },
  versionCode: { is: 'number', optional: true, about: 'counts the builds: stores take none twice' },
});

const app = /** @type {const} */ ({
  id: { is: 'id', own: true, about: 'the society at its servers' },
  name: { is: 'text', own: true, about: 'the name of the app', until: 'society' },
  bundleId: { is: 'text', own: true, about: 'the app in the stores: `org.example.society`' },
  pravikUrl: { is: 'address', own: true, about: 'the backend platform: accounts, people, chat' },
  chatHost: { is: 'host', own: true, about: 'the chat server, spoken to at its port 5443' },
  enableChat: { is: 'switch', about: 'members find and write to each other', until: 'event' },
  isSingleConference: { is: 'switch', optional: true, about: 'an app of a single event' },
  branchDefaultShortUrlDomain: {
    is: 'hostOrNone',
    about: 'the domain whose links open the app; shared texts and QR codes name it',
  },
  branchKey: {
    is: 'text',
    optional: true,
    forTools: true,
    about: 'the key of the link service at that domain',
  },
  teamID: {
    is: 'appleTeam',
    optional: true,
    forTools: true,
    about: 'the Apple developer team that signs the app',
  },
  signingFingerprint: {
    is: 'fingerprint',
    optional: true,
    forTools: true,
    about: 'of the key that signs the Android app in its store',
  },
});

const color = /** @type {const} */ ({
  primary: { is: 'color', about: 'bars and buttons', until: 'event' },
  secondary: { is: 'color', about: 'the number on a filter', until: 'event' },
  contrast: { is: 'color', about: 'links, labels and what is selected', until: 'event' },
  highlighted: {
    is: 'color',
    optional: true,
    about: 'rows that organisers highlight',
    until: 'event',
  },
  welcomeScreen: { is: 'color', about: 'behind the splash picture' },
});

const dateFormats = /** @type {const} */ ({
  longDateFormat: { is: 'text', about: 'a long date: `dddd, D MMM YYYY`', until: 'event' },
  shortDateFormat: { is: 'text', about: 'a weekday: `ddd`', until: 'event' },
  dayMonthDateFormat: { is: 'text', about: 'a day: `D MMM`', until: 'event' },
  dayMonthYearDateFormat: { is: 'text', about: 'a day of any year: `D MMM YYYY`', until: 'event' },
  timeFormat: { is: 'text', about: 'a time: `HH:mm`', until: 'event' },
  pickerDateFormat: { is: 'text', about: 'a day to choose: `ddd, D MMM`', until: 'event' },
  locale: {
    is: 'text',
    optional: true,
    about: 'the language of dates and texts: `en-US`',
    until: 'event',
  },
});

const terms = /** @type {const} */ ({
  termTitle: { is: 'text', optional: true, about: 'the question’s title' },
  termURLText: { is: 'text', optional: true, about: 'the link to the terms' },
  termButtonTitle: { is: 'text', optional: true, about: 'the button that opens the question' },
  acceptBtnText: { is: 'text', optional: true, about: 'yes' },
  cancelBtnText: { is: 'text', optional: true, about: 'no' },
});

const maker = /** @type {const} */ ({
  studio: {
    about: 'the servers of events that are released from the studio',
    members: {
      live: { is: 'address', own: true, about: 'the usual one' },
      staging: { is: 'address', about: 'for a backend at the staging host' },
      development: { is: 'address', about: 'for a backend at the development host' },
    },
  },
  backendHosts: {
    about: 'parts of a backend’s address by which the app knows it',
    members: {
      staging: { is: 'text', about: 'a staging backend' },
      development: { is: 'text', about: 'a development backend' },
    },
  },
  crashReportDsn: { is: 'textOrNone', about: 'where crashes are reported to' },
  videoHost: {
    is: 'host',
    about: 'part of the address of videos that play in a page of their own',
  },
  productPage: { is: 'address', own: true, about: 'the page behind the line at a screen’s foot' },
  productDomain: { is: 'text', own: true, about: 'the address that this line shows' },
  termsPage: { is: 'address', own: true, about: 'the terms of use', until: 'society' },
  policyPage: { is: 'address', own: true, about: 'the privacy policy', until: 'society' },
  social: {
    about: 'the pages behind the buttons of "About this app"',
    members: {
      facebook: { is: 'address', about: '' },
      twitter: { is: 'address', about: '' },
      linkedIn: { is: 'address', about: '' },
      youTube: { is: 'address', about: '' },
    },
  },
});

const addresses = /** @type {const} */ ({
  socket: { is: 'socket', optional: true, about: 'the live channel, else `pravikUrl`' },
  studio: { is: 'address', optional: true, about: 'the studio’s releases, else those of `maker`' },
  chat: { is: 'socket', optional: true, about: 'the chat server, else port 5443 of `chatHost`' },
  push: { is: 'address', optional: true, about: 'a stand-in for the push service' },
  video: { is: 'address', optional: true, about: 'where browsers without a video service meet' },
});

const properties = /** @type {const} */ ({
  app: { about: 'The app itself', members: app },
  server: {
    about: 'The configurator',
    members: {
      url: { is: 'address', own: true, about: 'the server of events, pictures and news' },
    },
  },
  build: { about: 'Its version', members: version },
  color: { about: 'The society’s colours', members: color },
  datetime: {
    about: 'Dates and times',
    members: { default: { about: 'How dates and times are written', members: dateFormats } },
  },
  events: {
    about: 'By the id of an event, or of the society for the whole app',
    each: {
      members: {
        all: {
          optional: true,
          members: {
            color: { optional: true, each: { is: 'color' } },
            terms: {
              optional: true,
              about: 'The question for consent to an event’s terms, under the society’s id',
              members: terms,
            },
          },
        },
      },
    },
  },
  oneSignal: {
    about: 'The push service',
    members: {
      appId: { is: 'textOrNone', about: 'the app’s id there; `NOTENTERED` for none, too' },
    },
  },
  google: {
    about: 'The analytics service',
    members: { firebaseEnabled: { is: 'flag', about: 'it gets samples; needs `ANALYTICS=1`' } },
  },
  singleConferenceDataVersion: {
    optional: true,
    about: 'The event that an app of a single event brings along',
    members: { value: { is: 'number', about: 'the release of `initialData.json`' } },
  },
  android: { ...toolData, about: 'signing the Android app' },
  ios: { ...toolData, about: 'signing the iOS app' },
  imagesSpecification: { ...toolData, about: 'pictures' },
  scaleSpecification: { ...toolData, about: 'pictures' },
  colorImages: { ...toolData, about: 'pictures' },
  externalLoginOptions: { ...toolData, about: 'a copy of what the society’s server says' },
  screenshotsForEvent: { is: 'text', optional: true, about: 'the one event that screenshots show' },
});

/** A customer's `config.json`. */
export const settings = /** @type {const} */ ({
  members: {
    extends: {
      is: 'text',
      optional: true,
      forTools: true,
      about: 'the folder whose settings this file changes',
    },
    profiles: { ...toolData, about: 'variants of the build' },
    linkTokenHosts: {
      is: 'hosts',
      optional: true,
      about:
        'the only hosts that links may hand a member’s access token to; without them any encrypted page gets it',
    },
    isKOVApp: { is: 'flag', optional: true, about: 'sign-ins count as those of one organisation' },
    properties: { members: properties, others: 'texts' },
    maker: { about: 'The app’s maker, the same for most of its customers', members: maker },
    singleEvent: {
      optional: true,
      about: 'The event of an app of a single event, until its servers have answered',
      members: {
        id: { is: 'text', own: true, about: 'the event’s id' },
        name: { is: 'text', about: 'its name' },
      },
    },
    addresses: {
      optional: true,
      about: 'Servers that stand elsewhere than usual',
      members: addresses,
    },
  },
});
