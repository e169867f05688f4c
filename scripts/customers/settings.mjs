// All settings of a customer's config.json. The check of a build, the types in the app and the list in
// custom/README.md come from here.
//
//   is        what the value must be: one of `kinds`. A group has `members` instead, a table one for `each`
//   about     what it is for; of a group, the heading of its own list
//   optional  it may be missing
//   own       a release can't have the demo's
//   until     who may replace it while the app runs
//   forTools  it doesn't ship with the app

const isText = (value) => typeof value === 'string';
/**
 * Asks for a text first, because `test` turns whatever it gets into one: without this, null would
 * be checked as "null" and pass as `text`. `number` in `kinds` goes without it and so takes both
 * 12 and "12". A pattern must anchor both ends itself where the whole value counts: `day` leaves
 * its end open, so "2027-05-04T09:00" passes, too.
 */
const matches = (pattern) => (value) => isText(value) && pattern.test(value);
/**
 * At least one label with a dot behind it, then a last one without: "links.example.org" is read as
 * "links.", "example." and "org". "localhost" fails for want of a dot, and a scheme, port or path
 * fails by its ":" or "/". The kind `host` does not use this but a looser pattern, which takes
 * "localhost".
 */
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
  day: [matches(/^\d{4}-\d\d-\d\d/), 'a day such as "2027-05-04"'],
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

/**
 * The const assertion here and on the groups below keeps each `is` as its literal, such as 'text'.
 * Plain inference would widen it to string, and a type derived from the group could no longer tell
 * which kind a member has. `versionCode` may be 12 or "12", but not 1.5 or -1, since its kind
 * takes digits alone.
 */
const version = /** @type {const} */ ({
  version: { is: 'text', about: 'the version that stores show, such as `2.1.0`' },
  buildVersion: { is: 'text', about: 'the same as "About this app" shows it' },
  versionCode: { is: 'number', optional: true, about: 'counts the builds: stores take none twice' },
});

/**
 * A `switch` such as `enableChat` may arrive as the text 'false', which is truthy, so whoever
 * reads it has to compare and not just test it. `chatHost` is a bare name: "chat.example.org:5443"
 * fails by its colon. `branchDefaultShortUrlDomain` is not optional: a customer without such a
 * domain writes "", whereas the three signing and link keys below it may simply be left out.
 */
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
    about: 'who signs the iOS app',
  },
  signingFingerprint: {
    is: 'fingerprint',
    optional: true,
    forTools: true,
    about: 'who signs the Android app in its store',
  },
});

/**
 * Each value needs exactly six digits after the "#", in either case: "#12474D" passes, while the
 * short "#fff" and an eight-digit form with opacity fail. Only `highlighted` may be missing, so
 * its readers need an answer for that. An `until` must be a key of `replacing` in
 * settingsPage.mjs, or its cell in the list stays empty.
 */
const color = /** @type {const} */ ({
  primary: { is: 'color', about: 'bars and buttons', until: 'both' },
  secondary: { is: 'color', about: 'the number on a filter', until: 'both' },
  contrast: { is: 'color', about: 'links, labels and what is selected', until: 'both' },
  highlighted: {
    is: 'color',
    optional: true,
    about: 'rows that organisers highlight',
    until: 'both',
  },
  welcomeScreen: { is: 'color', about: 'behind the splash picture' },
});

/**
 * The kind asks for no more than one visible character, so a mistyped pattern passes as well as a
 * right one. The backticks in `about` become code in the Markdown table; a "|" there would split
 * the cell, as the text goes in unescaped.
 */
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

/**
 * Each may be missing by itself, so a file can change just `cancelBtnText` and leave the rest out.
 * Leaving out differs from emptying: "" does not count as a `text`, which needs a visible
 * character.
 */
const terms = /** @type {const} */ ({
  termTitle: { is: 'text', optional: true, about: 'the question’s title' },
  termURLText: { is: 'text', optional: true, about: 'the link to the terms' },
  termButtonTitle: { is: 'text', optional: true, about: 'the button that opens the question' },
  acceptBtnText: { is: 'text', optional: true, about: 'yes' },
  cancelBtnText: { is: 'text', optional: true, about: 'no' },
});

/**
 * `studio`, `backendHosts` and `social` have neither `is` nor `about`, so the page lists their
 * members among the maker's own rows, as `studio.live`. An `about` on one of them would move it
 * under a heading of its own. The order in `social` matters: the text of `facebook` speaks for the
 * next three, whose cells are empty. `crashReportDsn` may be "" but not missing.
 */
const maker = /** @type {const} */ ({
  studio: {
    members: {
      live: {
        is: 'address',
        own: true,
        about: 'the server of events that are released from the studio',
      },
      staging: { is: 'address', about: 'the same for a staging backend' },
      development: { is: 'address', about: 'the same for a development backend' },
    },
  },
  backendHosts: {
    members: {
      staging: { is: 'text', about: 'part of a staging backend’s address' },
      development: { is: 'text', about: 'part of a development backend’s address' },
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
    members: {
      facebook: { is: 'address', about: 'a button of "About this app", as the next three' },
      twitter: { is: 'address' },
      linkedIn: { is: 'address' },
      youTube: { is: 'address' },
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

/**
 * Three forms nest here: a value has `is`, a group names its `members`, and a table has one form
 * in `each` for keys that aren't known beforehand. So a consent text stands at
 * `events.<id>.all.terms.termTitle`, and a colour at `events.<id>.all.color.<id>`. The order of
 * the keys is that of the rows in the page. `toolData` is one object that several members and
 * `profiles` share, so a change to it reaches them all. `firebaseEnabled` is a `flag` and refuses
 * the text "true", which a `switch` takes.
 */
const properties = /** @type {const} */ ({
  app: { about: 'The app', members: app },
  server: {
    members: {
      url: { is: 'address', own: true, about: 'the server of events, pictures and news' },
    },
  },
  build: { members: version },
  color: { about: 'The society’s colours', members: color },
  datetime: {
    members: { default: { about: 'Dates and times', members: dateFormats } },
  },
  events: {
    each: {
      members: {
        all: {
          optional: true,
          members: {
            color: { optional: true, each: { is: 'color' } },
            terms: {
              optional: true,
              about: 'The question that asks for consent to terms; the id is the society’s',
              members: terms,
            },
          },
        },
      },
    },
  },
  oneSignal: {
    members: {
      appId: { is: 'textOrNone', about: 'the app at the push service; `NOTENTERED` for none, too' },
    },
  },
  google: {
    members: {
      firebaseEnabled: {
        is: 'flag',
        about: 'the analytics service gets samples; needs `ANALYTICS=1`',
      },
    },
  },
  singleConferenceDataVersion: {
    optional: true,
    members: {
      value: { is: 'number', optional: true, about: 'the release that `initialData.json` holds' },
    },
  },
  android: toolData,
  ios: toolData,
  imagesSpecification: toolData,
  scaleSpecification: toolData,
  colorImages: toolData,
  externalLoginOptions: toolData,
  screenshotsForEvent: { is: 'text', optional: true, about: 'the one event that screenshots show' },
});

/** A customer's `config.json`. */
export const settings = /** @type {const} */ ({
  about: 'The file',
  members: {
    extends: {
      is: 'text',
      optional: true,
      forTools: true,
      about: 'the folder whose settings this file changes',
    },
    profiles: toolData,
    linkTokenHosts: {
      is: 'hosts',
      optional: true,
      about:
        'the only hosts that links may hand a member’s access token to; without them any encrypted page gets it',
    },
    isKOVApp: { is: 'flag', optional: true, about: 'sign-ins count as those of one organisation' },
    properties: {
      about: 'The customer’s own, beside the texts',
      members: properties,
      others: 'texts',
    },
    maker: { about: 'The app’s maker, the same for most of its customers', members: maker },
    singleEvent: {
      optional: true,
      about: 'The event of an app of a single event, until its servers have answered',
      members: {
        id: { is: 'text', own: true, about: 'the event’s id' },
        name: { is: 'text', about: 'its name' },
        subtitle: { is: 'textOrNone', optional: true, about: 'the line below its name' },
        info: { is: 'textOrNone', optional: true, about: 'its description, in HTML' },
        start: { is: 'day', optional: true, about: 'its first day' },
      },
    },
    addresses: {
      optional: true,
      about: 'Servers that stand elsewhere than usual',
      members: addresses,
    },
  },
});
