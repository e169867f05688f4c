import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';

import { ErrorService } from '../../app/ErrorService';
import { ownMember } from '../../app/ownMember';
import { SCREEN_TYPE, type OWN_PAGES } from '../../app/screenTypes';
import { getConfiguration } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import type { TabBarNavItem } from '../../content/eventConfigurationState';
import { getPageData, getPageWithId } from '../../content/queries/pages';
import type { Page } from '../../content/schemas';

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

async function findPage(name: string | undefined, params: DistributorParams) {
  const titleOf = ownMember(OWN_TITLES, name);
  if (name && titleOf && !params.screenExists)
    return { page: ownPage(name), title: titleOf(params) };
  const page = await (name ? getPageData(name) : getPageWithId(params.screenId ?? ''));
  return page ? { page, title: titleOfPage(page) } : undefined;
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
  const [found, setFound] = useState<Found | null>();
  const { params = {} } = route;
  const isTabRoot = !params.screenName && !params.screenId;
  const tab = useTab(route);
  const name = (isTabRoot ? tab?.screenName : params.screenName) || undefined;

  useEffect(() => {
    if (params.tabroot !== isTabRoot) navigation.setParams({ tabroot: isTabRoot });
  }, [navigation, params.tabroot, isTabRoot]);

  useEffect(() => {
    const wanted = name ?? params.screenId;
    if (!wanted) return;
    let isCurrent = true;
    findPage(name, params)
      .then((answer) => {
        if (!isCurrent) return;
        setFound((last) => answer ?? last ?? null);
        // The screen says that it was sent.
        if (!answer)
          ErrorService.sendCrashReport({ error: new Error(`The event has no page ${wanted}.`) });
      })
      .catch(() => undefined);
    return () => {
      isCurrent = false;
    };
    // eslint-disable-next-line react-hooks/exhaustive-deps -- the route's parameters never change
  }, [name, params.screenId, tabBarNav, colors]);

  return found;
}
