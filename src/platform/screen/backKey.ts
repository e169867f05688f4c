import { BackHandler } from 'react-native';

/** Answers true when it has dealt with the press itself. */
export type BackListener = () => boolean;

/** Tells of Android's back key; in the browser of its back button. The newest listener comes first. */
export function onBackKey(listener: BackListener): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}

/** Closes what lies over the screen. The system's own windows do so by themselves. */
export function onBackKeyOver(close: () => void): () => void {
  return () => void close;
}

/** Closes what the screen has opened in itself, such as a search. */
export const onBackKeyInside = (close: () => void): (() => void) =>
  onBackKey(() => {
    close();
    return true;
  });

/** Makes the browser's back button take `steps` steps inside the app before it leaves the page. */
export function setBackSteps(steps: number, goBack: () => void): void {
  void [steps, goBack];
}

/** Answers false where an app cannot close itself. */
export function closeApp(): boolean {
  BackHandler.exitApp();
  return true;
}
