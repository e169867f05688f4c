import type { onPageEnd as OnPageEnd } from './pageEnd';

export const onPageEnd: typeof OnPageEnd = (listener) => {
  // A page that the browser keeps may come back as it was.
  const hear = ({ persisted }: PageTransitionEvent) => persisted || listener();
  window.addEventListener('pagehide', hear);
  return () => window.removeEventListener('pagehide', hear);
};
