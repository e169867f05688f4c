/*
 * Turns the text of a link into a target with targetOf and carries that target out, by mail
 * program, PDF viewer, browser or a screen of the app. A target that opens nothing matches no case
 * and ends quietly. Failures of a mail or of an object lookup are dealt with where they happen;
 * what else rejects comes back through the awaited chain to navigateToUrl, which reports it.
 */
import { createElement } from 'react';
import { screenInFront } from '../app/screenInFront';
import { store } from '../app/store';
import { TILE_KIND } from '../app/tiles';
import { translate } from '../app/texts/TranslationService';
import { getItemByIdWithoutSchema } from '../content/queries/queries';
import { showAlert } from '../platform/dialogs/dialog';
import { openUrl } from '../platform/pages/openUrl';
import { openWhileHere } from '../installing/opening/openWhileHere';
import { targetOf, withLetter, type LinkTarget } from './linkTarget';
import { navigateToObject } from './navigateToObject';
import { navigateToScreen } from './navigateToScreen';
import { openLinkInNativeBrowser, showLinkError } from './openLinkInNativeBrowser';

type PdfModal = { title?: string; inModalStack: boolean };

async function openMail(address: string) {
  const subject = translate('linkEmailDialogSubject');
  const body = translate('linkEmailDialogMessage');
  // Caught here, so that a failed mail shows its own text instead of the general link error.
  try {
    await openUrl(withLetter(address, subject, body));
  } catch {
    showAlert(translate('linkEmailDialogError'));
  }
}

async function openPdf(url: string, { title, inModalStack }: PdfModal) {
  // Taken before the import is awaited: the viewer belongs over the screen that asked, and the
  // user may have moved on while it loads.
  const screen = screenInFront();
  const { PDFViewer } = await import('../components/viewers/PDFViewer');
  screen.openNext({
    stackName: 'CommonModalStack',
    screenName: 'CommonModal',
    params: { title, children: createElement(PDFViewer, { url }), inModalStack },
    // From another page of the same route the way leads back to it.
    key: url,
  });
}

async function openObject(id: string) {
  const event = store
    .getState()
    .society.data.find((entry) => entry.kind === TILE_KIND.EVENT && entry.id === id);
  if (event) {
    await openWhileHere(event);
    return;
  }
  // A failed lookup counts as an object that is not there, and nothing opens.
  const item = await getItemByIdWithoutSchema(id).catch(() => null);
  if (item) await navigateToObject(item);
}

async function open(target: LinkTarget, pdfModal: PdfModal) {
  switch (target.opens) {
    case 'mail':
      return openMail(target.address);
    case 'pdf':
      return openPdf(target.address, pdfModal);
    case 'browser':
      return openLinkInNativeBrowser({ url: target.address });
    case 'system':
      return openUrl(target.address);
    case 'object':
      return openObject(target.id);
    case 'page': {
      const { name, stackName, placeId } = target;
      const otherProps = placeId === undefined ? {} : { initialSelectedPlaceId: placeId };
      return navigateToScreen({ screenName: name, otherProps, stackName });
    }
  }
}

/** Opens any link of the content: a page, a document, a mail, or something inside the app. */
export async function navigateToUrl(
  url: string,
  title?: string,
  external = false,
  forcePdf = false,
  inModalStack = false,
): Promise<void> {
  try {
    await open(targetOf(url, { external, forcePdf }), { title, inModalStack });
  } catch (error) {
    showLinkError(error, url, 'navigate to URL');
  }
}
