const GESTURES = ['click', 'keydown'] as const;

export type Sound = { mute(isMuted: boolean): void; stop(): void };

/** Browsers refuse sound on a page that nobody has touched yet: it begins with the next touch. */
export function playSound(stream: MediaStream): Sound {
  const element = document.createElement('audio');
  element.srcObject = stream;
  document.body.append(element);
  const forget = () => GESTURES.forEach((name) => removeEventListener(name, play, true));
  const play = () => {
    element.play().then(forget, () => undefined);
  };
  GESTURES.forEach((name) => addEventListener(name, play, true));
  play();
  return {
    mute: (isMuted) => void (element.muted = isMuted),
    stop() {
      forget();
      element.srcObject = null;
      element.remove();
    },
  };
}
