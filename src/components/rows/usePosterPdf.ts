import { useEffect, useState } from 'react';
import { featureCalls } from '../../app/featureCalls';
import type { ContentItem } from './contentItem';
import { findType, useContent } from './useContent';

export type Poster = { name: string; url: string; displayPosterIcons: boolean };
type StudioPoster = ContentItem['posterPdf'];

const NO_POSTER: Poster = { name: '', url: '', displayPosterIcons: false };

/** Cache, by item; one without a poster has the empty one. */
const posters = new Map<string, Poster>();

export const resetPostersPdf = (): void => posters.clear();

/** What a presenter uploaded comes before the file that came with the event. */
async function findPoster(id: string, studioPoster: StudioPoster) {
  const { VirtualEventUsers } = await featureCalls.getVirtualEventSession(id);
  const presenter = VirtualEventUsers?.find((user) => user.uploadedPresentationUrl);
  return presenter
    ? { name: presenter.uploadedPresentationFilename, url: presenter.uploadedPresentationUrl }
    : studioPoster;
}

/** The poster of a programme item, when its type offers posters to attendees. */
export function usePosterPdf(
  id?: string | null,
  studioPoster?: StudioPoster,
  typeId?: string | null,
): { posterPdf: Poster; resetPostersPdf: () => void } {
  const type = useContent(findType, typeId ?? '', null, 'Type');
  const isOffered = !!type?.posterAvailableToAttendees;
  const displayPosterIcons = !!type?.displayPosterIcons;
  const [found, setFound] = useState<{ id: string; poster: Poster }>();
  const { name, url } = studioPoster ?? {};

  useEffect(() => {
    if (!id || !isOffered || posters.has(id)) return undefined;
    let isShown = true;
    findPoster(id, { name, url }).then(
      (file) => {
        const poster = file?.url
          ? { name: file.name ?? '', url: file.url, displayPosterIcons }
          : NO_POSTER;
        posters.set(id, poster);
        if (isShown) setFound({ id, poster });
      },
      () => undefined, // the request has told the user; the next row asks again
    );
    return () => {
      isShown = false;
    };
  }, [id, isOffered, displayPosterIcons, name, url]);

  const known = id && isOffered ? posters.get(id) : undefined;
  // Another list may forget them all while this one still shows its own.
  if (id && known && (found?.id !== id || found.poster !== known)) setFound({ id, poster: known });
  const posterPdf = known ?? (found?.id === id ? found?.poster : undefined) ?? NO_POSTER;
  return { posterPdf, resetPostersPdf };
}
