import { useEffect } from 'react';
import { AccessibilityInfo } from 'react-native';

/** Has screen readers say what comes up somewhere on the screen with the role of a status or alert. */
export function useAnnouncement(text: string | null | undefined): void {
  useEffect(() => {
    if (text) AccessibilityInfo.announceForAccessibility(text);
  }, [text]);
}
