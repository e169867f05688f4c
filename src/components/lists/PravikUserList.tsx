/*
 * Shows users in a LongList after dropping those whose id came before. Header, footer and paging
 * callbacks go straight through to the list, and the parent that loads the pages just hands in the
 * longer items array.
 */
import { useMemo, type ReactNode } from 'react';
import { UserListItem, type BackendUser } from '../people/UserListItem';
import { LongList } from './LongList';

type PravikUserListProps = {
  items: readonly BackendUser[];
  /** Replaces what the rows open. */
  onUserPress?: (user: BackendUser) => void;
  initialNumToRender?: number;
  ListHeaderComponent?: ReactNode;
  ListFooterComponent?: ReactNode;
  onEndReached?: () => void;
  onEndReachedThreshold?: number;
};

const keyOf = ({ id }: BackendUser) => String(id);
const typeOf = () => 'user';

/** Users of the backend, each once: pages of an answer may overlap. */
export function PravikUserList(props: PravikUserListProps) {
  // With a threshold of 0, onEndReached waits for the very end of the list unless the caller asks
  // for more distance.
  const { items, onUserPress, onEndReachedThreshold = 0 } = props;
  // Memoised so that the list receives the same array until items changes.
  const users = useMemo(() => {
    const ids = new Set<unknown>();
    // add returns the set, which is truthy, so a new id is noted and kept in one step. Ids 1, 2,
    // 2, 3 leave 1, 2, 3, and the first of two equal users stays.
    return items.filter(({ id }) => !ids.has(id) && ids.add(id));
  }, [items]);
  return (
    <LongList
      entries={users}
      keyOf={keyOf}
      typeOf={typeOf}
      renderEntry={(user) => <UserListItem item={user} onPress={onUserPress} />}
      initialNumToRender={props.initialNumToRender}
      header={props.ListHeaderComponent}
      footer={props.ListFooterComponent}
      onEndReached={props.onEndReached}
      onEndReachedThreshold={onEndReachedThreshold}
    />
  );
}
