import { askBeforeLeaving } from '../app/typedForms';
import { translate } from '../app/texts/TranslationService';
import { showAlert } from '../platform/dialogs/dialog';

type StopVideo = () => Promise<void>;

let stopVideo: StopVideo | undefined;

/** A room tells how its camera, microphone and channel end; call the answer when it has ended. */
export function registerRoomVideo(stop: StopVideo): () => void {
  stopVideo = stop;
  const forgetQuestion = askBeforeLeaving((goOn) =>
    leaveVirtualRoomRequest((leaves) => void (leaves && goOn())),
  );
  return () => {
    forgetQuestion();
    if (stopVideo === stop) stopVideo = undefined;
  };
}

async function leave() {
  const stop = stopVideo;
  stopVideo = undefined;
  await stop?.().catch(() => undefined);
}

/** Why somebody would leave: for another screen, or for what the room's banner leads to. */
type Reason = 'OtherContext' | 'OpenBannerPage';

/** Asks whether to leave the room below the present screen, and ends its video before a yes. */
export function leaveVirtualRoomRequest(
  callback: (leaves: boolean) => void,
  reason: Reason = 'OtherContext',
): void {
  const confirm = {
    text: translate(`virtualLeaveRoomFor${reason}Confirm`),
    onPress: () => void leave().then(() => callback(true)),
  };
  const cancel = {
    text: translate(`virtualLeaveRoomFor${reason}Cancel`),
    style: 'cancel' as const,
    onPress: () => callback(false),
  };
  showAlert(
    translate(`virtualLeaveRoomFor${reason}Title`),
    translate(`virtualLeaveRoomFor${reason}Description`),
    [confirm, cancel],
  );
}
