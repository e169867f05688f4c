import { encrypted } from '../pages/encrypted';

export type SoundStatus = {
  isPlaying: boolean;
  positionMillis: number;
  playableDurationMillis: number;
  didJustFinish: boolean;
  /** Why it can't be played. */
  error?: string;
};

export type Sound = { play: () => void; pause: () => void; unload: () => void };

/** Loads a recording; it plays when told. The player is fetched with the first one. */
export async function createSound(
  uri: string,
  onStatus: (status: SoundStatus) => void,
): Promise<Sound> {
  const { createAudioPlayer, setAudioModeAsync } = await import('expo-audio');
  // A talk must be heard with the ring switch on silent too.
  await setAudioModeAsync({ playsInSilentMode: true }).catch(() => undefined);
  const player = createAudioPlayer({ uri: encrypted(uri) }, { updateInterval: 250 });
  const subscription = player.addListener('playbackStatusUpdate', (status) =>
    onStatus({
      isPlaying: status.playing,
      positionMillis: (status.currentTime || 0) * 1000,
      playableDurationMillis: Number.isFinite(status.duration) ? status.duration * 1000 : 0,
      didJustFinish: status.didJustFinish,
      error: status.error ?? undefined,
    }),
  );
  return {
    play: () => player.play(),
    pause: () => player.pause(),
    unload: () => {
      subscription.remove();
      player.pause();
      player.remove();
    },
  };
}
