/** Asks for camera and microphone together; answers whether both may be used. */
export async function requestCameraAndMicrophone(): Promise<boolean> {
  const { requestCameraPermissionsAsync } = await import('expo-image-picker');
  const { requestRecordingPermissionsAsync } = await import('expo-audio');
  const camera = await requestCameraPermissionsAsync();
  const microphone = await requestRecordingPermissionsAsync();
  return camera.granted && microphone.granted;
}
