import { NavigationRouteContext } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';

import { awaitTurn, type Kind } from './turns';

/** Whether what is due may show now. It has its turn until it is no longer due, or its screen has gone. */
export function useTurn(kind: Kind, isDue: boolean): boolean {
  const routeKey = useContext(NavigationRouteContext)?.key;
  const [hasTurn, setHasTurn] = useState(false);
  useEffect(() => {
    if (!isDue) return undefined;
    const end = awaitTurn({ kind, routeKey, onTurn: setHasTurn });
    return () => {
      end();
      setHasTurn(false);
    };
  }, [kind, isDue, routeKey]);
  return isDue && hasTurn;
}
