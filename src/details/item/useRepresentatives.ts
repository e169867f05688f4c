import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';

import { ErrorService } from '../../app/ErrorService';
import { getIsAuthenticated } from '../../auth/authState';
import type { DetailItem } from '../../content/queries/detailItem';
import { usersApi, type FullProfile } from '../../profile/usersApi';
import { representativesOf } from '../representatives';

/** The event itself knows only their names. */
type Known = Pick<FullProfile, 'id' | 'firstName' | 'lastName'> & Partial<FullProfile>;

const NOBODY: Known[] = [];

/**
 * Those who stand for an institution; only signed-in users see them. Their names are there at once,
 * the backend's profiles come later.
 */
export function useRepresentatives(item: DetailItem): Known[] {
  const { id } = item;
  const isAuthenticated = useSelector(getIsAuthenticated);
  const [found, setFound] = useState<{ id: string; people: Known[] }>();
  const known = representativesOf(item);
  const ids = known.map((person) => person.id).join();
  useEffect(() => {
    if (!isAuthenticated || !ids) return;
    let isShown = true;
    Promise.all(
      ids.split(',').map((userId) => usersApi.getUser({ id: userId, hideAlert: true })),
    ).then(
      (people) => isShown && setFound({ id, people }),
      (error) =>
        ErrorService.handleApiError({ error, context: 'Set representatives on detail page' }),
    );
    return () => {
      isShown = false;
    };
  }, [id, ids, isAuthenticated]);
  if (!isAuthenticated) return NOBODY;
  return found?.id === id ? found.people : known;
}
