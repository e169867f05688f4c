import { useEffect, useState } from 'react';
import { AppState, type AppStateStatus } from 'react-native';

/** "active" until the first change, whatever the real state was. */
export function useAppState(): AppStateStatus {
  const [appState, setAppState] = useState<AppStateStatus>('active');
  useEffect(() => {
    const subscription = AppState.addEventListener('change', setAppState);
    return () => subscription.remove();
  }, []);
  return appState;
}
