/** The root's text size with the settings that browsers come with. */
const USUAL = 16;

const root = document.documentElement;
const sizeOfRoot = () => parseFloat(getComputedStyle(root).fontSize) || USUAL;

/** What iPhones call a body text, with their usual settings. */
const USUAL_ON_IOS = 17;

// Pages learn the text size of an iPhone only from this font.
if (CSS.supports('-webkit-touch-callout', 'none')) {
  root.style.font = '-apple-system-body';
  const scale = sizeOfRoot() / USUAL_ON_IOS;
  root.style.font = '';
  root.style.fontSize = `${scale * 100}%`;
}

let scale = sizeOfRoot() / USUAL;

// Rows ask while they are drawn: then the browser would work out all styles for each answer.
const ruler = document.createElement('div');
ruler.style.cssText = 'position: absolute; visibility: hidden; width: 1rem';
root.append(ruler);
new ResizeObserver(() => (scale = sizeOfRoot() / USUAL)).observe(ruler);

/** How much larger than usual the browser asks texts to be. */
export const getTextScale = (): number => scale;

/** For letters that must fit a drawing. */
export const fixedSize = (points: number) => `${points}px` as unknown as number;

/** Grows no further than `most` times. */
export const cappedSize = (points: number, most: number) =>
  `min(${points / USUAL}rem, ${points * most}px)` as unknown as number;
