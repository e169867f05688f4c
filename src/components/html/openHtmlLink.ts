import { featureCalls } from '../../app/featureCalls';
import { NavigationService } from '../../app/NavigationService';
import { tryToOpenUrl } from '../../platform/pages/tryToOpenUrl';
import { linkAddress } from './safeAddress';

/** Takes the place of the app's own way to open the links of a text. */
export type LinkPressHandler = (event: unknown, url: string) => void;

/** Where every tapped link of a text goes. */
export function openHtmlLink(event: unknown, href: string, handler?: LinkPressHandler | false) {
  const url = linkAddress(href);
  if (!url) return;
  if (handler) handler(event, url);
  else if (/^tel:/i.test(url)) tryToOpenUrl(url);
  else {
    const inModal = NavigationService.getCurrentRouteName() === 'CommonModal';
    void featureCalls.navigateToUrl(url, '', false, false, inModal);
  }
}
