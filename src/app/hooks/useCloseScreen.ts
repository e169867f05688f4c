import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useRef } from 'react';

/** For what ends late: another screen may lie above this one by then, and goes first. */
export function useCloseScreen(): () => void {
  const navigation = useNavigation();
  const isWanted = useRef(false);
  const close = useCallback(() => {
    isWanted.current = !navigation.isFocused();
    if (!isWanted.current) navigation.goBack();
  }, [navigation]);
  useFocusEffect(useCallback(() => void (isWanted.current && close()), [close]));
  return close;
}
