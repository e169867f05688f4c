import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { buildConfig } from '../../app/build/buildConfig';
import { featureCalls } from '../../app/featureCalls';
import { store } from '../../app/store';
import { openSignIn } from '../../app/openSignIn';
import { getCurrentUser, getIsAuthenticated, type WithAuth } from '../../auth/authState';
import { getPageByWebpageId } from '../../content/queries/pages';
import { getItemByIdWithoutSchema } from '../../content/queries/queries';
import { authTypeOf, withLinkToken } from './linkToken';

/** Where a link leads; the first of `url`, `screen` and `webpageId` counts. */
export type LinkTarget = {
  url?: string;
  /** Id of a content object or name of a configured page. */
  screen?: string;
  /** Opens the configured page that shows this information page. */
  webpageId?: string | false;
  title?: string;
  isExternal?: boolean;
  forcePdf?: boolean;
  /** "zozivuzure": `screen` is one of the app's own, no configured page stands behind it. */
  linkType?: string;
  extraParams?: Record<string, unknown>;
};

export async function openLinkTarget(target: LinkTarget): Promise<void> {
  if (target.url) return openUrl(target.url, target);
  if (target.screen) return openScreen(target.screen, target);
  const page = target.webpageId && (await getPageByWebpageId(target.webpageId));
  if (page) await featureCalls.navigateToScreen({ screenName: page.name });
}

async function openUrl(url: string, { title = '', isExternal = false, forcePdf }: LinkTarget) {
  const state = store.getState() as WithAuth;
  const signedIn = getIsAuthenticated(state);
  if (authTypeOf(url) && !signedIn) {
    openSignIn();
    return;
  }
  const { accessToken } = getCurrentUser(state);
  const allowedHosts = buildConfig.linkTokenHosts;
  const address = signedIn ? withLinkToken(url, { accessToken, allowedHosts }) : url;
  await featureCalls.navigateToUrl(address, title, isExternal, forcePdf ?? false);
  // The sample names the link as it is configured, never with the token.
  await AnalyticsService.addSample('page', url, { value: 'webpage' }, { pageUrl: url });
}

async function openScreen(screen: string, { title = '', linkType, extraParams }: LinkTarget) {
  const item = await getItemByIdWithoutSchema(screen);
  if (item) return featureCalls.navigateToObject(item);
  await featureCalls.navigateToScreen({
    screenName: screen,
    otherProps: { title, ...extraParams },
    configuratorScreen: linkType !== 'zozivuzure',
  });
}
