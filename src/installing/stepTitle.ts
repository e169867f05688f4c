import { translate } from '../app/texts/TranslationService';
import { INSTALLATION_STEPS } from '../content/installing/installationSteps';
import type { Installation } from '../content/installing/installationsState';

const { DOWNLOAD, IMPORT } = INSTALLATION_STEPS;

/** What an installation is doing. */
export function stepTitle({ step, isUpdate }: Installation): string {
  // Before, it asks what there is to download.
  if (!step || step === DOWNLOAD)
    return translate(isUpdate ? 'installationStepDownloadUpdate' : 'installationStepDownload');
  if (step === IMPORT) return translate('installationStepInstalling');
  return translate('downloading_resources');
}
