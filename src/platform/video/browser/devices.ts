import type { VideoEncoderConfiguration } from '../videoTypes';

export type Picture = Pick<VideoEncoderConfiguration, 'width' | 'height' | 'frameRate'>;

/** What a member is seen and heard with. */
export type Devices = {
  openCamera(picture: Picture): Promise<MediaStreamTrack>;
  openMicrophone(): Promise<MediaStreamTrack>;
};

async function open(wanted: MediaStreamConstraints): Promise<MediaStreamTrack> {
  // Browsers have them on safe pages only.
  if (!navigator.mediaDevices) throw new Error('This page may not use camera and microphone.');
  const [track] = (await navigator.mediaDevices.getUserMedia(wanted)).getTracks();
  return track!;
}

/**
 * The browser's own. The picture is half as wide and high as asked for, and half as quick: it is
 * encoded anew for each of the others. Cameras lie, and turn with the phone that holds them.
 */
export const ownDevices: Devices = {
  openCamera: ({ width, height, frameRate }) =>
    open({
      video: {
        facingMode: 'user',
        width: { ideal: Math.max(width, height) / 2 },
        height: { ideal: Math.min(width, height) / 2 },
        frameRate: { ideal: frameRate / 2 },
      },
    }),
  openMicrophone: () => open({ audio: true }),
};
