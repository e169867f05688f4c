const isHidden = (element: Element) => getComputedStyle(element).visibility === 'hidden';

const isLost = (focused: Element | null) =>
  !focused || focused === document.body || isHidden(focused);

const findHeading = (box: HTMLElement) =>
  [...box.querySelectorAll<HTMLElement>('h1, h2, h3')].find(
    (heading) => heading.textContent && !isHidden(heading),
  );

const LONGEST_WAIT = 5000;

/** The code of a screen may still be on its way. */
function whenHeadingIsThere(box: HTMLElement, then: (heading: HTMLElement) => void) {
  const look = () => {
    const heading = findHeading(box);
    if (heading) then(heading);
    return !!heading;
  };
  if (look()) return;
  const observer = new MutationObserver(() => look() && observer.disconnect());
  observer.observe(box, { childList: true, characterData: true, subtree: true });
  setTimeout(() => observer.disconnect(), LONGEST_WAIT);
}

/**
 * Browsers forget the focus with the element that held it. What has come in its place takes it: at
 * the element that had it there before, else at the first heading.
 */
export function regainFocus(box: unknown, before?: unknown): void {
  if (!(box instanceof HTMLElement) || !isLost(document.activeElement)) return;
  if (before instanceof HTMLElement) before.focus({ preventScroll: true });
  if (!isLost(document.activeElement)) return;
  whenHeadingIsThere(box, (heading) => {
    if (!isLost(document.activeElement)) return;
    heading.setAttribute('tabindex', '-1');
    heading.focus({ preventScroll: true });
  });
}
