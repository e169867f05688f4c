/*
 * Shows content objects under an upper-case heading with a chevron, inside a CollapseSection. A
 * press on the heading flips the local expanded flag, which picks the chevron. Rows are keyed by
 * their id, or by their position where the id is absent.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CollapseSection } from '../cards/Collapse';
import { Icon } from '../icons/Icon';
import type { ContentItem } from '../rows/contentItem';
import { ListItem } from '../rows/ListItem';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { SectionHeader } from './SectionHeader';

type GroupData = { title: string; value?: readonly ContentItem[]; expanded?: boolean };

/** Objects under a heading that opens and closes. Keeps the data that it was first given. */
export function Group({ data }: { data: GroupData }) {
  // The state has no setter, so later data props are ignored; showing another group takes a new
  // key on this component. A missing value counts as no rows.
  const [{ title, value = [] }] = useState(data);
  const [expanded, setExpanded] = useState(!!data.expanded);
  // Stands after both useState calls, because hooks must run in the same order on every render.
  if (!title) return null;
  return (
    <CollapseSection
      onClickFunction={() => setExpanded(!expanded)}
      customParent={
        <View style={styles.header}>
          <Icon type="material-community" name={expanded ? 'chevron-down' : 'chevron-right'} />
          <SectionHeader title={title.toUpperCase()} containerStyle={styles.title} />
        </View>
      }
      customChildren={value.map((item, index) => (
        <ListItem key={item.id ?? index} item={item} />
      ))}
    />
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: TOUCH_TARGET,
    paddingLeft: spacing.l,
  },
  title: { flex: 1, marginTop: 0, paddingLeft: spacing.s },
});
