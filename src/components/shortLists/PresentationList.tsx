/*
 * Lists content items with the general `ListItem`, and gives the list each item's kind as its row
 * type, so that mixed kinds can be told apart.
 */
import { LongList } from '../lists/LongList';
import type { ContentItem } from '../rows/contentItem';
import { ListItem } from '../rows/ListItem';
import { keyOfContent, typeOfContent } from './contentKeys';

/** Objects of any kind, as they come. */
export function PresentationList({ data }: { data: readonly ContentItem[] }) {
  return (
    <LongList
      entries={data}
      keyOf={keyOfContent}
      typeOf={typeOfContent}
      renderEntry={(item) => <ListItem item={item} />}
    />
  );
}
