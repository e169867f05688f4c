/*
 * Opens what a tapped tile stands for. openTile hands events straight to openWhileHere and looks
 * other types up in OPENERS, whose functions navigate, show the tile's own page or follow its
 * link. Analytics samples are sent off without being awaited, so the opening doesn't depend on
 * them.
 */
import { createElement } from 'react';

import { AnalyticsService } from '../../../app/analytics/AnalyticsService';
import { CHAT_ENABLED, CONFIGURATOR_URL } from '../../../app/build/properties';
import { withScheme } from '../../../app/requests/linkAddress';
import { NavigationService } from '../../../app/NavigationService';
import { screenInFront } from '../../../app/screenInFront';
import { ownMember } from '../../../app/ownMember';
import { store } from '../../../app/store';
import { translate } from '../../../app/texts/TranslationService';
import { TILE_TYPE } from '../../../app/tiles';
import { setSnackbarMessage } from '../../../app/uiState';
import { getColors } from '../../../components/theme/colors';
import { userHasAccessToPage } from '../../../content/pages/pageAccess';
import { openWhileHere } from '../../../installing/opening/openWhileHere';
import { navigateToUrl } from '../../../links/navigateToUrl';
import type { SocietyGridEntry } from '../../societyState';

/**
 * Content and address are independent: a tile with both gets its own page and then the link, one
 * with neither only leaves a sample.
 */
async function openInfo({ name = '', content, url }: SocietyGridEntry) {
  if (content) {
    // Taken before the import, so it is the screen in front at the tap, even if another comes
    // forward while the code loads.
    const home = screenInFront();
    const { TileInfo } = await import('./TileInfo');
    home.openNext({
      stackName: 'CommonModalStack',
      screenName: 'CommonModal',
      params: { title: name, children: createElement(TileInfo, { htmlContent: content }) },
    });
  }
  // Tiles without an address are counted here as a selection, those with one below as a page.
  if (!url) {
    const value = 'info tile';
    void AnalyticsService.addSample('selectionScreen', name, { value }, { pageName: name, value });
    return;
  }
  const extras = { pageUrl: url, gaSampleType: 'Click URL' };
  void AnalyticsService.addSample('page', url, { value: 'webpage' }, extras);
  await navigateToUrl(withScheme(url), name);
}

function openNews({ name, accessRestrictions }: SocietyGridEntry) {
  NavigationService.navigate({
    screenName: 'SocietyNewsFeed',
    params: {
      title: name,
      accessRestrictions,
      configuratorUrl: CONFIGURATOR_URL,
      backgroundColor: getColors.getColors().multiBackground,
      backgroundImage: null,
      layout: 'compact',
    },
  });
  const value = 'app news messages';
  void AnalyticsService.addSample(
    'selectionScreen',
    'News',
    { value },
    { pageName: 'News', value },
  );
}

function openChat({ name: title, accessRestrictions }: SocietyGridEntry) {
  const params = { title, accessRestrictions };
  if (CHAT_ENABLED) NavigationService.navigate({ screenName: 'TopicalChat', params });
  else store.dispatch(setSnackbarMessage(translate('featureNotSupported')));
}

const openEventList = ({ name: title, accessRestrictions }: SocietyGridEntry) =>
  NavigationService.navigate({ screenName: 'EventList', params: { title, accessRestrictions } });

/**
 * Types without an entry open nothing. Events have none because openTile deals with them before
 * the lookup.
 */
const OPENERS: Record<string, (tile: SocietyGridEntry) => void | Promise<void>> = {
  [TILE_TYPE.ADS]: openInfo,
  [TILE_TYPE.ANNOUNCEMENTS]: openNews,
  [TILE_TYPE.CHAT]: openChat,
  [TILE_TYPE.EVENT_LIST]: openEventList,
};

/** Answers once what the tile stands for is open, or the user knows why it isn't. */
export async function openTile(tile: SocietyGridEntry): Promise<void> {
  const { type = '', accessRestrictions } = tile;
  if (type === TILE_TYPE.EVENT) await openWhileHere(tile);
  else {
    const open = ownMember(OPENERS, type);
    // Access is asked only once an opener is found. Awaiting the opener lets the tile's
    // onNavigationEnd come after a slow one, such as a link.
    if (open && userHasAccessToPage({ accessRestrictions })) await open(tile);
  }
}
