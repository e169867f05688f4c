import type { ReactElement, ReactNode } from 'react';
import type { ScrollViewProps } from 'react-native';
import type { FrontLabelOf } from './FrontLabel';

export type LongListProps<Entry> = {
  entries: readonly Entry[];
  /** Unique in the list. */
  keyOf: (entry: Entry) => string;
  /** Entries of one type look alike. */
  typeOf: (entry: Entry) => string;
  renderEntry: (entry: Entry) => ReactElement;
  /** Cards stand in wide windows side by side, where rows keep a readable column. */
  isGrid?: boolean;
  initialNumToRender?: number;
  /** The entry at which the list opens. */
  initialIndex?: number;
  /** Of a group of entries: it stays in view as long as they do. */
  frontLabel?: FrontLabelOf<Entry>;
  header?: ReactNode;
  footer?: ReactNode;
  onScroll?: ScrollViewProps['onScroll'];
  onEndReached?: () => void;
  /** In visible lengths of the list. */
  onEndReachedThreshold?: number;
};
