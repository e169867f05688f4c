import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { whenIdle } from '../../app/hooks/whenIdle';

/**
 * True once the home has come to rest in front. Whoever opens something before that gets it sooner: the
 * rest of the home is drawn when they come back.
 */
export function useIsSettled(): boolean {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const [isSettled, setIsSettled] = useState(false);
  useEffect(() => {
    if (isSettled) return undefined;
    let callOff = () => undefined as void;
    const settle = () => {
      callOff();
      callOff = whenIdle(() => navigation.isFocused() && setIsSettled(true));
    };
    settle();
    const forget = navigation.addListener('focus', settle);
    return () => {
      forget();
      callOff();
    };
  }, [navigation, isSettled]);
  return isSettled;
}
