import { useEffect, useState } from 'react';

import { getPageData } from '../../content/queries/pages';
import type { Page } from '../../content/schemas';
import { ScreenRouter } from './ScreenRouter';

type RoutedPageProps = {
  /** Name, id or kind of the page, unless `page` is given. */
  screenName?: string;
  page?: Page;
  [prop: string]: unknown;
};

/** A configured page inside another one, which must not know the page types. */
export function RoutedPage({ screenName, page, ...rest }: RoutedPageProps) {
  const [found, setFound] = useState<Page | null>(null);
  useEffect(() => {
    if (page) return;
    getPageData(screenName)
      .then(setFound)
      .catch(() => undefined);
  }, [screenName, page]);
  return <ScreenRouter page={page ?? found ?? undefined} {...rest} />;
}
