import { useState } from 'react';

import { useTimeout } from '../../app/hooks/useTimeout';
import { DatabaseManager } from '../../content/DatabaseManager';
import { findPage } from '../../content/queries/pages';
import { findById } from '../../content/queries/queries';
import type { EventDatabase } from '../../content/schemas';
import { useContent } from '../rows/useContent';
import { hasLink, type CarouselItem } from './carouselItem';

const hostOf = (url: string) => url.replace(/^\w+:\/*(www\.)?/, '').split(/[/?#]/)[0];

function findName(database: EventDatabase, item: CarouselItem): string | null | undefined {
  const { linkType, objectId, screen } = item;
  if (linkType === 'object' && objectId) return findById(database, objectId)?.name;
  if (linkType === 'page' && screen) return findPage(database, screen)?.params?.title;
  return undefined;
}

/** Only screen readers say the name: nobody who taps at once should wait for the whole event. */
const DELAY = 1000;

/** What a picture leads to, in words. Its own name is that of a file. */
export function useTargetName(item: CarouselItem): string | undefined {
  const leadsInside = hasLink(item) && !item.linkTitle && item.linkType !== 'url';
  const [isDue, setIsDue] = useState(() => !!DatabaseManager.getOpenInstance());
  useTimeout(() => setIsDue(true), leadsInside && !isDue ? DELAY : null);
  const found = useContent(findName, leadsInside && isDue ? item : undefined, undefined);
  if (!hasLink(item)) return undefined;
  return item.linkTitle || found || (item.url ? hostOf(item.url) : undefined);
}
