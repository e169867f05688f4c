/*
 * Turns the route a member has reached into an analytics sample and hands it to the analytics
 * service. `sampleOf` picks by the route's name: tabs are looked up in the store's tab bar,
 * details and configured pages in the event's content, and other routes are named by their title
 * or simply by their own name. A lookup that finds nothing ends without a sample.
 */
import { AnalyticsService } from '../app/analytics/AnalyticsService';
import type { LoggerExtras } from '../app/analytics/loggedEvents';
import type { ReachedRoute } from '../app/NavigationWithAnalytics';
import { SCREEN_TYPE } from '../app/screenTypes';
import { store } from '../app/store';
import { getPageData } from '../content/queries/pages';
import { getItemById, getItemByIdWithoutSchema } from '../content/queries/queries';

type Sample = {
  name: 'page' | 'object';
  id?: string | null;
  value?: string | null;
  extras: LoggerExtras;
};

/**
 * With one argument the value repeats the id. An undefined value does so too, so a page without a
 * name is recorded by its title twice.
 */
const pageSample = (id?: string | null, value = id): Sample => ({
  name: 'page',
  id,
  value,
  extras: { pageName: value },
});

async function configuredPage(key?: string | null): Promise<Sample | undefined> {
  const page = await getPageData(key);
  return page ? pageSample(page.params?.title, page.name) : undefined;
}

/**
 * The order decides: tab 0 is the feed without a look at the configuration, and a web address wins
 * over the kind of content. Whatever isn't an 'object' then counts as a configured page.
 */
async function tabSample(index: number): Promise<Sample | undefined> {
  if (index === 0) return pageSample('Feed');
  const tab = store.getState().eventConfiguration.tabBarNav[index];
  if (!tab) return undefined;
  if (tab.url) return pageSample(tab.url, 'webpage');
  if (tab.contentKind !== 'object') return configuredPage(tab.screenName);
  const object = tab.screenName ? await getItemByIdWithoutSchema(tab.screenName) : null;
  if (!object) return undefined;
  const { name, kind } = object;
  const extras = { objectName: name, objectKind: kind };
  return { name: 'object', id: tab.screenName, value: name, extras };
}

async function detailSample(id?: string): Promise<Sample | undefined> {
  const object = id ? await getItemByIdWithoutSchema(id) : null;
  if (!object) return undefined;
  // A type that can't be loaded must not cost the sample: the failure becomes null, and the value
  // 'object'. A talk of type 'Keynote' is recorded as 'Keynote', not by its own name, which goes
  // into the extras.
  const type = object.type ? await getItemById('Type', object.type).catch(() => null) : null;
  const value = type?.singular || 'object';
  const extras = { objectName: object.name || value, objectKind: object.kind };
  return { name: 'object', id, value, extras };
}

/**
 * Routes fill only the fields they need, so all are optional. The cast below checks nothing.
 */
type KnownParams = {
  title?: string;
  screenName?: string;
  otherProps?: { title?: string };
  item?: { id?: string };
};

function sampleOf({ name, params }: ReachedRoute): Promise<Sample | undefined> | Sample {
  const { title, screenName, otherProps, item } = params as KnownParams;
  // Matches `tab0` to `tab4` and nothing longer. A route called `tab5` would fall through and be
  // recorded under that name.
  const tab = /^tab([0-4])$/.exec(name);
  if (tab) return tabSample(Number(tab[1]));
  if (name === 'detail') return detailSample(item?.id);
  if (name === 'CommonModal') return pageSample(title);
  if (name !== 'distributor') return pageSample(name);
  // The attendees are titled by the route itself; other screen names are looked up as pages.
  return screenName === SCREEN_TYPE.ATTENDEES
    ? pageSample(otherProps?.title)
    : configuredPage(screenName);
}

/** Names a reached screen by what it shows. Without its tab, page or object there is no sample. */
export async function recordScreen(route: ReachedRoute): Promise<void> {
  const sample = await sampleOf(route);
  if (!sample) return;
  const { name, id, value, extras } = sample;
  await AnalyticsService.addSample(name, id, { value }, extras);
}
