/*
 * Turns the rows and pages of an event's database into the configuration that the app shows the
 * event with. The Configuration rows are parsed one by one into settings, colors and strings,
 * while the page named home supplies the tab bar icons, the banner and the feed page settings. A
 * row that fails to parse is reported and passed over. The settings can also be read alone,
 * without the pages.
 */
import { ErrorService } from '../app/ErrorService';
import { SCREEN_TYPE } from '../app/screenTypes';
import { copyOf } from '../platform/objectDatabase/objectDatabase';
import type {
  EventColors,
  EventConfig,
  EventRecord,
  EventSettings,
  EventStrings,
  FeedPageSettings,
  TabBarNavItem,
} from './eventConfigurationState';
import type { Configuration, EventDatabase, Page, PageIcons } from './schemas';

type Section = {
  argument?: { all?: EventSettings };
  style?: { all?: { color?: EventColors & { textSponsor?: string } } };
  string?: { all?: EventStrings };
};

const HOME = 'home';

function labelOf({ customLabel, label }: PageIcons, page?: Page): string {
  const text = customLabel || label || page?.params?.title || '';
  return text.replace('*newline*', '\n');
}

/**
 * The order decides: home wins over a url, and a url over a page. An icon with no url and no
 * matching page gets 'notfound', while a page without a kind gives an empty text.
 */
function contentKindOf({ screen, url }: PageIcons, page?: Page): string {
  if (screen === HOME) return SCREEN_TYPE.FEED;
  if (url) return SCREEN_TYPE.WEBPAGE;
  return page ? (page.contentKind ?? '') : 'notfound';
}

function tabFrom(icon: PageIcons, pages: Page[], needsReset: boolean): TabBarNavItem {
  const page = pages.find(({ name }) => name === (icon.screen || 'unkown'));
  return {
    ...copyOf(icon),
    iconLabel: labelOf(icon, page),
    contentKind: contentKindOf(icon, page),
    icon: icon.class,
    iconType: 'material-community',
    needsReset,
    screenName: icon.screen === HOME ? SCREEN_TYPE.FEED : icon.screen,
  };
}

const colorsFrom = ({
  primary,
  secondary,
  contrast,
  textSponsor,
}: EventColors & { textSponsor?: string }) => ({
  primary,
  secondary,
  contrast,
  highlighted: textSponsor,
});

/** What can't be read costs its section, not the event. */
function readSection({ value }: Configuration, eventId: string): Section | undefined {
  try {
    // A missing value becomes '{}' and a JSON null stops at the optional chaining: both give
    // undefined without a report. Broken JSON throws and is reported.
    return JSON.parse(value ?? '{}')?.[eventId];
  } catch (error) {
    ErrorService.sendCrashReport({ error, context: 'Read event configuration' });
    return undefined;
  }
}

/**
 * The offset may be stored as text: '60' becomes 60, and what is missing or not numeric becomes 0.
 */
const settingsFrom = (settings: EventSettings): EventSettings => ({
  ...settings,
  offsetTimezone: Number(settings.offsetTimezone) || 0,
});

/** A date format that was left empty leaves the app's own. */
function stringsFrom({ datetime, ...strings }: EventStrings): EventStrings {
  // Without a default the whole datetime entry is left out, not just its formats.
  if (!datetime?.default) return strings;
  const formats = Object.entries(datetime.default).filter(
    ([, format]) => format && typeof format === 'string',
  );
  return { ...strings, datetime: { ...datetime, default: Object.fromEntries(formats) } };
}

/** Each row holds one section; a later row takes the place of an earlier one. */
function readRows(rows: Configuration[], eventId: string) {
  const config: Required<Pick<EventConfig, 'settings' | 'colors' | 'strings'>> = {
    settings: {},
    colors: {},
    strings: {},
  };
  for (const row of rows) {
    const section = readSection(row, eventId);
    // A row fills one part at most, with argument checked before style and style before string.
    // The part is replaced as a whole, so fields of an earlier row are not merged in.
    if (section?.argument?.all) config.settings = settingsFrom(section.argument.all);
    else if (section?.style?.all) config.colors = colorsFrom(section.style.all.color ?? {});
    else if (section?.string?.all) config.strings = stringsFrom(section.string.all);
  }
  return config;
}

function feedPageOf(home?: Page): FeedPageSettings {
  const { feedPage, coverImageId } = home?.params ?? {};
  // Spreading an undefined or empty value adds nothing, so a setting that is not there leaves no
  // key behind.
  return { ...(feedPage && copyOf(feedPage)), ...(coverImageId && { coverImageId }) };
}

/** What the event's organisers set, such as its time zone. */
export const readEventSettings = (database: EventDatabase, eventId: string): EventSettings =>
  readRows(database.objects('Configuration'), eventId).settings;

/** What the app needs to show the event of this database. */
export function readEventConfiguration(
  database: EventDatabase,
  event: EventRecord,
  needsReset = false,
): EventConfig {
  const pages = database.objects('Page');
  const home = pages.find(({ name }) => name === HOME);
  const icons = (event.legacyMenu ? home?.params?.icons : home?.params?.navigationIcons) ?? [];
  const banner = home?.params?.banner;
  return {
    ...readRows(database.objects('Configuration'), event.id),
    tabBarNav: icons.map((icon) => tabFrom(icon, pages, needsReset)),
    feedPage: feedPageOf(home),
    banner: banner ? copyOf(banner) : undefined,
  };
}
