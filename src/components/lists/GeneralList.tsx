import { useEffect, useMemo, type ReactNode } from 'react';
import { StyleSheet, View, type ScrollViewProps } from 'react-native';
import { LIST_LAYOUT, OBJECT_KIND } from '../../app/constants';
import { useEventClock } from '../../app/dates/getEventClock';
import { showsPlace } from '../../content/queries/places';
import type { ContentItem } from '../rows/contentItem';
import { ListItem, type ListItemProps } from '../rows/ListItem';
import { useContent } from '../rows/useContent';
import { resetPostersPdf } from '../rows/usePosterPdf';
import { GroupTitle } from './GroupTitle';
import { rowsOf, sectionEntries, type ListEntry } from './listEntries';
import { LongList } from './LongList';
import { SectionHeader } from './SectionHeader';
import { GROUPINGS, type Grouping } from './groupItems';
import { startInFront } from './startInFront';
import { useColumns } from './useColumns';
import { useGroups } from './useGroups';

type LocationVisibility = { calculatedOnce: boolean; visible: boolean };

export type GeneralListProps = {
  /** Wins over `sections`. */
  items?: readonly ContentItem[] | null;
  /** By title, in the order of the record. */
  sections?: Record<string, readonly ContentItem[]> | null;
  layout?: string | null;
  /** "day", "initial", "initialOrdering" or "classifier". */
  groupBy?: string | null;
  /** Type of the classifiers that name the groups of "classifier". */
  groupListByClassifierTypeId?: string | null;
  /** Groups that the user can close are closed at first, unless this is set. */
  opensGroups?: boolean;
  /** Handed to every row. */
  listItemProps?: Partial<ListItemProps> & { locationVisibility?: LocationVisibility };
  initialNumToRender?: number;
  /** Of `items`: the row at which the list opens. */
  initialIndex?: number;
  /** The start of the sessions in front stays in view. */
  keepsStart?: boolean;
  onEndReached?: () => void;
  /** In visible lengths of the list. */
  onEndReachedThreshold?: number;
  ListHeaderComponent?: ReactNode;
  ListFooterComponent?: ReactNode;
  onScroll?: ScrollViewProps['onScroll'];
  /** Draws the rows in place, without a list that scrolls. */
  simpleList?: boolean;
};

const isGrouping = (groupBy?: string | null): groupBy is Grouping =>
  GROUPINGS.includes(groupBy as Grouping);

/** The one list of content objects: plain, in sections or in groups, as rows or as cards. */
export function GeneralList(props: GeneralListProps) {
  const { items, sections, groupBy } = props;
  useEffect(() => resetPostersPdf, []);
  if (isGrouping(groupBy)) return <GroupedList {...props} groupBy={groupBy} />;
  if (!items && !sections) return null;
  return <PlainList {...props} />;
}

function PlainList(props: GeneralListProps) {
  const { items, sections, layout, simpleList } = props;
  const columns = useColumns(layout);
  const clock = useEventClock();
  const entries = useMemo(
    () =>
      items ? rowsOf(items, clock, { columns }) : sectionEntries(sections ?? {}, clock, columns),
    [items, sections, clock, columns],
  );
  return items && simpleList ? (
    <InPlace {...props} entries={entries} />
  ) : (
    <Entries {...props} entries={entries} />
  );
}

function GroupedList(props: GeneralListProps & { groupBy: Grouping }) {
  const { entries, toggle } = useGroups(props);
  return <Entries {...props} entries={entries} onGroupPress={toggle} />;
}

type EntriesProps = GeneralListProps & {
  entries: ListEntry[];
  onGroupPress?: (key: string) => void;
};

const keyOf = ({ key }: ListEntry) => key;

function Entries(props: EntriesProps) {
  const renderEntry = useRenderEntry(props);
  return (
    <LongList
      entries={props.entries}
      isGrid={props.layout === LIST_LAYOUT.GRID}
      keyOf={keyOf}
      typeOf={(entry) => (entry.type === 'row' ? `${entry.item.kind}` : entry.type)}
      renderEntry={renderEntry}
      initialNumToRender={props.initialNumToRender}
      initialIndex={props.initialIndex}
      frontLabel={props.keepsStart ? startInFront(props.listItemProps?.day) : undefined}
      header={props.ListHeaderComponent}
      footer={props.ListFooterComponent}
      onScroll={props.onScroll}
      onEndReached={props.onEndReached}
      onEndReachedThreshold={props.onEndReachedThreshold}
    />
  );
}

function InPlace(props: EntriesProps) {
  const renderEntry = useRenderEntry(props);
  return props.entries.map((entry) => <View key={entry.key}>{renderEntry(entry)}</View>);
}

/** Decided once for the whole list, by its first timeslot with a place. */
function usePlaceVisibility({ items, listItemProps }: GeneralListProps) {
  const given = listItemProps?.locationVisibility;
  const isProgramme = items?.[0]?.kind === OBJECT_KIND.TIMESLOT;
  const first = isProgramme && !given?.calculatedOnce ? items.find(({ place }) => place) : null;
  const isVisible = useContent(showsPlace, first, false, 'Type');
  return given?.calculatedOnce || !isProgramme ? !!given?.visible : isVisible;
}

function useRenderEntry(props: EntriesProps) {
  const { layout, onGroupPress } = props;
  const { locationVisibility, ...rowProps } = props.listItemProps ?? {};
  const locationVisible = usePlaceVisibility(props);
  const common = { isCard: layout === LIST_LAYOUT.GRID, ...rowProps, locationVisible };

  const card = (item: ContentItem) => <ListItem key={item.id} item={item} {...common} />;

  return (entry: ListEntry) => {
    switch (entry.type) {
      case 'heading':
        return <SectionHeader title={entry.title} />;
      case 'group':
        return (
          <GroupTitle
            title={entry.title}
            isOpen={entry.isOpen}
            onPress={() => onGroupPress?.(entry.key)}
          />
        );
      case 'cards':
        return <View style={styles.cards}>{entry.items.map(card)}</View>;
      case 'row':
        return entry.item.id ? (
          <ListItem item={entry.item} {...common} hideStart={entry.hideStart} />
        ) : (
          <View />
        );
    }
  };
}

const styles = StyleSheet.create({ cards: { flexDirection: 'row' } });
