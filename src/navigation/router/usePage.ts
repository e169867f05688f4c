import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';

import { ErrorService } from '../../app/ErrorService';
import { ownMember } from '../../app/ownMember';
import { SCREEN_TYPE, type OWN_PAGES } from '../../app/screenTypes';
import { getConfiguration } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import type { TabBarNavItem } from '../../content/eventConfigurationState';
import { DatabaseManager } from '../../content/DatabaseManager';
import { findPage } from '../../content/queries/pages';
import type { EventDatabase, Page } from '../../content/schemas';

export type DistributorParams = {
  /** A page's name or id, or a kind whose first page is meant. */
  screenName?: string | null;
  screenId?: string | null;
  /** The caller found a configured page of that name. */
  screenExists?: boolean;
  otherProps?: { title?: string; [prop: string]: unknown };
  /** The caller has asked for the page's password, and told who may not see it. */
  skipRestrictions?: boolean;
  hasAccountButton?: boolean;
  tabroot?: boolean;
};

type Found = { page: Page; title?: string };

/** Some screens set the title themselves. */
const OWN_TITLES: Record<
  (typeof OWN_PAGES)[number],
  (params: DistributorParams) => string | undefined
> = {
  [SCREEN_TYPE.BRIEFCASE]: () => translate('zoZivuzure'),
  [SCREEN_TYPE.FEED]: () => undefined,
  [SCREEN_TYPE.EVENT_WALL]: () => translate('socialWallTitle'),
  [SCREEN_TYPE.ATTENDEES]: ({ otherProps }) => otherProps?.title,
  [SCREEN_TYPE.USER_DETAILS]: () => undefined,
  [SCREEN_TYPE.MY_CONVERSATIONS]: () => translate('talkWindowTitle'),
};

const ownPage = (name: string) =>
  ({ name, contentKind: name, params: { title: name } }) as unknown as Page;

const titleOfPage = ({ contentKind, params }: Page) =>
  contentKind === SCREEN_TYPE.EVENT_WALL ? translate('socialWallTitle') : (params?.title ?? '');

type Wanted = { name?: string; params: DistributorParams };

function findOwnPage({ name, params }: Wanted): Found | undefined {
  const titleOf = ownMember(OWN_TITLES, name);
  return name && titleOf && !params.screenExists
    ? { page: ownPage(name), title: titleOf(params) }
    : undefined;
}

function findIn(database: EventDatabase, { name, params }: Wanted): Found | undefined {
  const page = name ? findPage(database, name) : database.object('Page', params.screenId ?? null);
  return page ? { page, title: titleOfPage(page) } : undefined;
}

/** Mostly the event's pages are in memory: then the screen comes with its page. */
function findAtOnce(wanted: Wanted): Found | undefined {
  const database = DatabaseManager.getOpenInstance('Page');
  return findOwnPage(wanted) ?? (database && findIn(database, wanted));
}

type Route = { name: string; params?: DistributorParams };

/** The tab whose first screen the route is. */
export function useTab({ name }: Route): TabBarNavItem | undefined {
  const { tabBarNav } = useSelector(getConfiguration);
  return tabBarNav[Number(/^tab(\d)$/.exec(name)?.[1] ?? -1)];
}

/**
 * The page that a route shows, read again when the event's configuration changes. null: the event has
 * no such page.
 */
export function usePage(route: Route): Found | null | undefined {
  const { tabBarNav, colors } = useSelector(getConfiguration);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { params = {} } = route;
  const isTabRoot = !params.screenName && !params.screenId;
  const tab = useTab(route);
  const name = (isTabRoot ? tab?.screenName : params.screenName) || undefined;
  const [found, setFound] = useState<Found | null | undefined>(() => findAtOnce({ name, params }));
  const isJustFound = useRef(!!found);

  useEffect(() => {
    if (params.tabroot !== isTabRoot) navigation.setParams({ tabroot: isTabRoot });
  }, [navigation, params.tabroot, isTabRoot]);

  useEffect(() => {
    const key = name ?? params.screenId;
    const wasJustFound = isJustFound.current;
    isJustFound.current = false;
    if (!key || wasJustFound) return;
    let isCurrent = true;
    const wanted = { name, params };
    const find = async () =>
      findOwnPage(wanted) ?? findIn(await DatabaseManager.getInstance('Page'), wanted);
    find()
      .then((answer) => {
        if (!isCurrent) return;
        setFound((last) => answer ?? last ?? null);
        // The screen says that it was sent.
        if (!answer)
          ErrorService.sendCrashReport({ error: new Error(`The event has no page ${key}.`) });
      })
      .catch(() => undefined);
    return () => {
      isCurrent = false;
    };
    // eslint-disable-next-line react-hooks/exhaustive-deps -- the route's parameters never change
  }, [name, params.screenId, tabBarNav, colors]);

  return found;
}
