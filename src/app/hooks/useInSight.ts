import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { AppState } from 'react-native';

/**
 * Calls back whenever the screen comes into sight: from below another, or with the app, which phones
 * keep for days. The callback is one that stays the same.
 */
export function useInSight(callback: () => unknown): void {
  useFocusEffect(
    useCallback(() => {
      callback();
      const listening = AppState.addEventListener('change', (state) => {
        if (state === 'active') callback();
      });
      return () => listening.remove();
    }, [callback]),
  );
}
