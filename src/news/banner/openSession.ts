import { NavigationService } from '../../app/NavigationService';
import { whenEventIsThere } from './whenEventIsThere';

/** Opens a session of the event that shows, or is about to. */
export const openSession = (id: string) =>
  whenEventIsThere(() =>
    NavigationService.navigate({
      screenName: 'detail',
      params: { item: { id, kind: 'Timeslot' } },
    }),
  );
