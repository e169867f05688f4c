/*
 * Resolves the object that the route asks for, shows its details and keeps the header in step with
 * them. ItemDetails reports through onNameHidden whether the name is out of sight, and that
 * switches the header's title.
 */
import { useMemo, useState } from 'react';

import { useRouteParams } from '../../app/hooks/useRouteParams';
import { translate } from '../../app/texts/TranslationService';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { ItemDetails } from './ItemDetails';
import { shareItem } from './shareItem';
import { useDetailItem } from './useDetailItem';

/** An object's details below a header, which takes over the name when that scrolls away. */
export function DetailsScreen() {
  const { item: given, itemId, title } = useRouteParams<'detail'>();
  // An object handed over by the route is used if it has an id; otherwise itemId decides.
  const { item, isLoading, isGone } = useDetailItem(given?.id ? given : { id: itemId });
  const [isNameHidden, setIsNameHidden] = useState(false);
  const kind = title || item?.objectType?.singular || '';
  const shown = (isNameHidden && item?.name) || kind;
  const share = { name: 'share', onPress: () => item && shareItem(item) };
  const headerRightIcons = item ? [{ ...share, accessibilityLabel: translate('share') }] : [];
  // The array keeps its identity until the title or the object changes; a literal in the call
  // would be new on each render.
  const dependencies = useMemo(() => [shown, item], [shown, item]);
  useNavigationScreenOptions(
    { title: shown, useDefaultHeaderLeft: true, headerRightIcons },
    dependencies,
  );
  return <ItemDetails {...{ item, isLoading, isGone }} onNameHidden={setIsNameHidden} />;
}
