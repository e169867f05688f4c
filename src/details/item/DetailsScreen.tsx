import { useCallback, useState } from 'react';

import { useRouteParams } from '../../app/hooks/useRouteParams';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import type { DetailItem } from '../../content/queries/detailItem';
import { Details } from './Details';

/** An object's details below a header, which takes over the name when that scrolls away. */
export function DetailsScreen() {
  const { item: given, itemId, title } = useRouteParams<'detail'>();
  const [item, setItem] = useState<DetailItem>();
  const [isNameHidden, setIsNameHidden] = useState(false);
  const kind = title || item?.objectType?.singular || '';
  const shown = (isNameHidden && item?.name) || kind;
  useNavigationScreenOptions({ title: shown, useDefaultHeaderLeft: true }, shown);
  const load = useCallback((loaded: DetailItem) => setItem(loaded), []);
  return <Details item={given} itemId={itemId} onLoad={load} onNameHidden={setIsNameHidden} />;
}
