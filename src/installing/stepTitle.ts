import { translate } from '../app/texts/TranslationService';
import { INSTALLATION_STEPS } from '../content/installing/installationSteps';
import type { Installation } from '../content/installing/installationsState';

const { DOWNLOAD, IMPORT, DOWNLOAD_IMAGES } = INSTALLATION_STEPS;

/** What an installation is doing. */
export function stepTitle({ step, isUpdate }: Installation): string {
  if (step === DOWNLOAD)
    return translate(isUpdate ? 'installationStepDownloadUpdate' : 'installationStepDownload');
  if (step === IMPORT) return translate('installationStepInstalling');
  return step === DOWNLOAD_IMAGES ? translate('downloading_resources') : '';
}
