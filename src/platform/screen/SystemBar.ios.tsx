import { NavigationContext } from '@react-navigation/native';
import { useContext, useLayoutEffect } from 'react';
import type { SystemBarProps } from './SystemBar';

export type { SystemBarProps };

/** iOS asks the screen in front for the letters of its status bar, not the app. */
export function SystemBar({ hasDarkContent }: SystemBarProps) {
  const navigation = useContext(NavigationContext);
  useLayoutEffect(() => {
    navigation?.setOptions({ statusBarStyle: hasDarkContent ? 'dark' : 'light' });
  }, [navigation, hasDarkContent]);
  return null;
}
