import { useLayoutEffect, useRef, type RefObject } from 'react';

import { elevation } from '../components/theme/layout';
import { motion } from '../platform/screen/reducedMotion';

type Movement = {
  direction?: 'in' | 'out';
  /** From the lower edge instead of the side. */
  rises: boolean;
};

const DURATION = 220;
/**
 * Browsers take some frames to begin a movement. A new screen is where it would be by then: in sight
 * from the first frame, and in reach of a finger.
 */
const HEAD_START = 60;
const EASING = 'cubic-bezier(0.25, 0.7, 0.35, 1)';

/** A screen that has nothing to show by then comes as it is: no network is waited for. */
const LONGEST_WAIT = 500;

/** Marks what stands below a header: the innermost one holds what the screen is opened for. */
export const CONTENT = { dataSet: { content: '' } } as object;

const SOMETHING = 'img, video, iframe, canvas, [role=progressbar]';

function hasContent(scene: HTMLElement): boolean {
  const content = [...scene.querySelectorAll('[data-content]')].at(-1) ?? scene;
  return !!content.textContent?.trim() || !!content.querySelector(SOMETHING);
}

/** Calls `show` at once, or as soon as there is something. Answers how to call it off. */
function whenFilled(scene: HTMLElement, show: () => void): () => void {
  if (hasContent(scene)) {
    show();
    return () => undefined;
  }
  const stop = () => {
    observer.disconnect();
    clearTimeout(timer);
  };
  const go = () => {
    stop();
    show();
  };
  const observer = new MutationObserver(() => hasContent(scene) && go());
  observer.observe(scene, { childList: true, subtree: true, characterData: true });
  const timer = setTimeout(go, LONGEST_WAIT);
  return stop;
}

/** Some browsers move the page themselves while a finger swipes back. */
let swiped = -Infinity;
window.addEventListener('popstate', (event) => {
  const { hasUAVisualTransition } = event as { hasUAVisualTransition?: boolean };
  if (hasUAVisualTransition) swiped = performance.now();
});
const SWIPE_END = 100;

/**
 * Moves a screen in over the last one, which stands still, or off the one below. It waits beside the
 * window until it has something to show.
 */
export function useMovement(
  scene: RefObject<HTMLElement | null>,
  { direction, rises }: Movement,
  onRest: () => void,
): void {
  const wayIn = useRef<Animation>(null);
  useLayoutEffect(() => {
    const { current } = scene;
    if (!current) return;
    // Another screen may open, or this one close, before it has come to rest.
    if (!direction) return wayIn.current?.finish();
    const away = { transform: `translate${rises ? 'Y' : 'X'}(100%)`, ...elevation.floating };
    // It may leave before it has come all the way.
    const transform = direction === 'out' ? getComputedStyle(current).transform : 'none';
    const place = { transform, ...elevation.floating };
    const movement = current.animate(direction === 'in' ? [away, place] : [place, away], {
      // Without a length it could not wait.
      duration: motion(direction === 'in' ? HEAD_START + DURATION : DURATION) || 1,
      easing: EASING,
      fill: direction === 'out' ? 'forwards' : 'none',
    });
    movement.onfinish = onRest;
    if (direction === 'out') {
      if (performance.now() - swiped < SWIPE_END) movement.finish();
      // It would end the movement of the next screen, too.
      return () => movement.cancel();
    }
    wayIn.current = movement;
    movement.pause();
    const stopWaiting = whenFilled(current, () => {
      movement.currentTime = motion(HEAD_START);
      movement.play();
    });
    return () => {
      movement.onfinish = null;
      stopWaiting();
    };
  }, [scene, direction, rises, onRest]);
}
