/*
 * Builds the header of the event's home from the store's configuration, the route and the event's
 * database. The title is taken from an open database on the first render if there is one, and
 * otherwise read in an effect, with an empty title until then. The icons depend on the
 * configuration: the way out is left off for a legacy menu or a single-event app, and the search
 * appears when a search page is configured.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';

import { IS_SINGLE_EVENT } from '../../app/build/properties';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { getConfiguration } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { NotificationIcon } from '../../components/buttons/NotificationIcon';
import type { HeaderIcon } from '../../components/header/headerOptions';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { DatabaseManager } from '../../content/DatabaseManager';
import type { EventDatabase } from '../../content/schemas';
import { navigateToScreen } from '../../links/navigateToScreen';
import { navigateToSociety } from '../../links/navigateToSociety';

/** The page that configures the event's home. */
const HOME_PAGE = 'home';

/**
 * The home page must exist and have params, or the title is empty even when a legacy title was
 * given. An empty legacy title still wins over the page's own, because ?? passes over null and
 * undefined but not ''.
 */
function titleIn(database: EventDatabase, legacyTitle?: string): string {
  const [page] = database.objects('Page', { name: HOME_PAGE });
  return (page?.params && (legacyTitle ?? page.params.title)) || '';
}

function useTitle(legacyMenu: boolean): string {
  const { title: given = '' } = useRouteParams<'EventNewsFeed'>();
  // Undefined lets the page's own title through in titleIn; a legacy menu without a route title
  // passes '' and so blocks it.
  const legacyTitle = legacyMenu ? given : undefined;
  const [title, setTitle] = useState(() => {
    // An event mostly opens with its pages read: the header need not be drawn twice.
    const database = DatabaseManager.getOpenInstance('Page');
    return database && titleIn(database, legacyTitle);
  });
  const show = useEffectEvent((database: EventDatabase) =>
    setTitle(titleIn(database, legacyTitle)),
  );
  // Undefined means not read yet, while '' is a finished read without a title. Testing for falsy
  // here would read the database again for an event whose title is empty.
  const isMissing = title === undefined;
  useEffect(() => {
    if (!isMissing) return;
    // A failed read is swallowed: the state stays undefined and the header keeps its empty title.
    DatabaseManager.getInstance('Page').then(
      (database) => show(database),
      () => undefined,
    );
  }, [isMissing]);
  return title ?? '';
}

/** To the society's home. */
export const wayOut = (): HeaderIcon => ({
  name: 'view-dashboard-outline',
  type: 'material-community',
  accessibilityLabel: translate('multihomeScreenTitle'),
  onPress: () => void navigateToSociety(),
});

const searchButton = (screenName: string): HeaderIcon => ({
  name: 'search',
  onPress: () => void navigateToScreen({ screenName }),
});

/** Leads back to the society, to the notifications, to a search and to the personal area. */
export function useHomeHeader(): void {
  const { currentEvent, feedPage } = useSelector(getConfiguration);
  const title = useTitle(currentEvent.legacyMenu);
  const searchPage = feedPage?.searchPage;
  const bell: HeaderIcon = { name: 'notification-icon', component: NotificationIcon };
  // The last argument is a string made of the title and the search page. It compares equal between
  // renders as long as both stay the same, although the icon arrays are built anew each time.
  useNavigationScreenOptions(
    {
      title,
      headerLeftIcons: currentEvent.legacyMenu || IS_SINGLE_EVENT ? [] : [wayOut()],
      headerRightIcons: searchPage ? [bell, searchButton(searchPage)] : [bell],
      hasAccountButton: true,
    },
    `${title} ${searchPage}`,
  );
}
