import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { whenIdle } from '../../app/hooks/whenIdle';

/**
 * True once the home has come to rest in front. Whoever opens something before that gets it sooner: the
 * rest of the home is drawn when they come back.
 */
export function useIsAtRest(): boolean {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const [isAtRest, setIsAtRest] = useState(false);
  useEffect(() => {
    if (isAtRest) return undefined;
    let callOff = () => undefined as void;
    const settle = () => {
      callOff();
      callOff = whenIdle(() => navigation.isFocused() && setIsAtRest(true));
    };
    settle();
    const forget = navigation.addListener('focus', settle);
    return () => {
      forget();
      callOff();
    };
  }, [navigation, isAtRest]);
  return isAtRest;
}
