import { NavigationRouteContext } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';

import { awaitTurn, type Kind } from './turns';

/**
 * Whether what is due may show now. It has its turn until it is no longer due, or its screen has gone;
 * another thing of its kind waits for one of its own.
 */
export function useTurn(kind: Kind, due: boolean | object | null): boolean {
  const routeKey = useContext(NavigationRouteContext)?.key;
  const [shown, setShown] = useState<typeof due>(null);
  useEffect(() => {
    if (!due) return undefined;
    const end = awaitTurn({ kind, routeKey, onTurn: (hasTurn) => setShown(hasTurn && due) });
    return () => {
      end();
      setShown(null);
    };
  }, [kind, due, routeKey]);
  return !!due && shown === due;
}
