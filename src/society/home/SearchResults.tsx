/*
 * Finds events among the society's tiles by the typed text and lists them as large cards. The
 * installed ids go along, since an installed event can be found even when it is hidden.
 */
import { useMemo } from 'react';
import { useSelector } from 'react-redux';

import { getInstalledEventIds, getSocietyData } from '../../app/selectors';
import { TILE_SIZE } from '../../app/tiles';
import { translate } from '../../app/texts/TranslationService';
import { EventsList } from './EventsList';
import { findEvents } from './findEvents';

export function SearchResults({ text }: { text: string }) {
  const tiles = useSelector(getSocietyData);
  const installedIds = useSelector(getInstalledEventIds);
  // The search runs again when the text, the tiles or the installed ids change, not on every
  // render.
  const found = useMemo(
    () => findEvents(tiles, text, installedIds).map((tile) => ({ ...tile, size: TILE_SIZE.LARGE })),
    [tiles, text, installedIds],
  );
  return (
    <EventsList
      data={found}
      noResultsProps={{
        title: translate('noEventsFoundTitle'),
        subtitle: translate('noEventsFoundSubtitle'),
        imagePosition: 'top',
        // The keyboard leaves little room.
        style: { marginTop: 0 },
      }}
    />
  );
}
