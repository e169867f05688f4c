import { NavigationService } from '../app/NavigationService';
import type { RouteTarget, StackName } from '../app/routes';
import { navigateIfLoggedIn } from '../components/buttons/navigateIfLoggedIn';
import { handlePagePasswordProtection, userHasAccessToPage } from '../content/pages/pageAccess';
import { getPageData } from '../content/queries/pages';
import type { Page } from '../content/schemas';

type ScreenToOpen = {
  /** A configured page's name, id or kind, or a screen of `stackName`. */
  screenName: string;
  otherProps?: Record<string, unknown>;
  /** False for the app's own pages of the personal area. */
  configuratorScreen?: boolean;
  checkForAccessRestriction?: boolean;
  stackName?: StackName;
};

/** Links name the screen: one that does not exist opens nothing. */
function openInStack(stackName: StackName, screenName: string) {
  const target = { stackName, screenName } as RouteTarget;
  if (stackName === 'PersonalScreenStack') NavigationService.navigate(target);
  else void navigateIfLoggedIn(target);
}

function openPage(page: Page | null, screen: ScreenToOpen) {
  const { screenName, otherProps = {}, configuratorScreen = true, stackName } = screen;
  const accessRestrictions = page?.accessRestrictions;
  if (!userHasAccessToPage({ accessRestrictions, allowGuest: !stackName })) return;
  if (stackName) {
    openInStack(stackName, screenName);
    return;
  }
  NavigationService.navigate({
    screenName: 'distributor',
    params: {
      screenName,
      otherProps,
      screenExists: configuratorScreen && !!page,
      skipRestrictions: true,
    },
    key: `screenName:${screenName}${configuratorScreen ? '' : ':zozivuzure'}`,
  });
}

/** Opens a page by its name, once the user may see it and has given its password. */
export async function navigateToScreen(screen: ScreenToOpen): Promise<void> {
  const { screenName, checkForAccessRestriction = true } = screen;
  if (!screenName) return;
  const page = checkForAccessRestriction ? await getPageData(screenName).catch(() => null) : null;
  const callback = () => openPage(page, screen);
  if (page?.isPasswordProtected && page.plainAccessPassword) {
    const pageName = page.name || page.id;
    await handlePagePasswordProtection({ password: page.plainAccessPassword, pageName, callback });
  } else callback();
}
