import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';

import { ErrorService } from '../../app/ErrorService';
import { getIsAuthenticated } from '../../auth/authState';
import type { DetailItem } from '../../content/queries/detailItem';
import { usersApi, type FullProfile } from '../../people/usersApi';

const NOBODY: FullProfile[] = [];

/** The backend's profiles of those who stand for an exhibitor; only signed-in users see them. */
export function useRepresentatives({ id, params }: DetailItem): FullProfile[] {
  const isAuthenticated = useSelector(getIsAuthenticated);
  const [found, setFound] = useState<{ id: string; people: FullProfile[] }>();
  const ids = (params?.representatives ?? []).flatMap(({ userId }) => userId ?? []).join();
  useEffect(() => {
    if (!isAuthenticated || !ids) return;
    let isShown = true;
    Promise.all(
      ids.split(',').map((userId) => usersApi.getUser({ id: userId, hideAlert: true })),
    ).then(
      (people) => isShown && setFound({ id, people }),
      (error) =>
        ErrorService.sendCrashReport({ error, context: 'Set representatives on detail page' }),
    );
    return () => {
      isShown = false;
    };
  }, [id, ids, isAuthenticated]);
  return isAuthenticated && found?.id === id ? found.people : NOBODY;
}
