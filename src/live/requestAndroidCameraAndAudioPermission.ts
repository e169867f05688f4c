import { translate } from '../app/texts/TranslationService';
import { showAlert } from '../platform/dialogs/dialog';
import { requestCameraAndMicrophone } from '../platform/media/cameraAndMicrophone';

export const showRefusal = () =>
  showAlert(
    translate('virtualPermissionsAlertTitle'),
    translate('virtualPermissionsAlertDescription'),
  );

/** For rooms in which the user is seen and heard, on every platform. Tells the user of a refusal. */
export async function requestAndroidCameraAndAudioPermission(): Promise<boolean> {
  const isGranted = await requestCameraAndMicrophone().catch((error: Error) => {
    // Such as a computer without a camera.
    showAlert(
      translate('permissionsServiceUnavailableTitle'),
      translate('permissionsCameraUnavailableMessage'),
    );
    throw error;
  });
  if (!isGranted) showRefusal();
  return isGranted;
}
