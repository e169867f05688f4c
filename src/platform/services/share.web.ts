import type { ShareText } from './share';

/** Few browsers on computers can share: there the text waits to be pasted. */
export const shareText: ShareText = async ({ message, subject }) => {
  if (!navigator.share) {
    await navigator.clipboard.writeText(message);
    return 'copied';
  }
  try {
    await navigator.share({ title: subject, text: message });
  } catch (error) {
    if ((error as Error).name !== 'AbortError') throw error;
  }
  return 'shared';
};
