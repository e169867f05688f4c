import { useImperativeHandle, useState, type ReactElement, type ReactNode, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { readableColumn } from '../theme/layout';

/** The entry at the upper edge of a list. */
export type EntryInFront = {
  index: number;
  /** How far below the edge it begins, and the next one. */
  top: number;
  nextTop: number;
};

export type FrontLabelHandle = { update: (inFront?: EntryInFront) => void };

export type FrontLabelOf<Entry> = {
  /** Whether the entry shows the label of its group itself. */
  hasLabel: (entry: Entry) => boolean;
  render: (entry: Entry) => ReactNode;
};

type FrontLabelProps<Entry> = {
  ref: Ref<FrontLabelHandle>;
  entries: readonly Entry[];
  label: FrontLabelOf<Entry>;
};

/** Stays at the upper edge while its group scrolls; the next group pushes it out. */
function FrontLabel<Entry>({ ref, entries, label }: FrontLabelProps<Entry>) {
  const [height, setHeight] = useState(0);
  const [shown, setShown] = useState({ entries, index: -1, moved: 0 });
  const update = (inFront?: EntryInFront) => {
    const { index, top, nextTop } = inFront ?? { index: -1, top: 0, nextTop: 0 };
    const entry = entries[index];
    const next = entries[index + 1];
    const isNeeded = !!entry && (top < 0 || !label.hasLabel(entry));
    const moved = isNeeded && next && label.hasLabel(next) ? Math.min(0, nextTop - height) : 0;
    const now = { entries, index: isNeeded ? index : -1, moved };
    const isSame = (last: typeof now) =>
      last.entries === entries && last.index === now.index && last.moved === moved;
    setShown((last) => (isSame(last) ? last : now));
  };
  useImperativeHandle(ref, () => ({ update }));
  const entry = entries[shown.index];
  // Of other entries it is not known yet which is in front.
  if (!entry || shown.entries !== entries) return null;
  return (
    // Screen readers hear it with the group's first row.
    <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.window}>
      <View style={readableColumn}>
        <View
          onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
          style={[styles.label, { transform: [{ translateY: shown.moved }] }]}
        >
          {label.render(entry)}
        </View>
      </View>
    </View>
  );
}

type WithFrontLabelProps<Entry> = Omit<FrontLabelProps<Entry>, 'label'> & {
  label?: FrontLabelOf<Entry>;
  children: ReactElement;
};

/** A list, and the label over it if it has one. */
export function WithFrontLabel<Entry>(props: WithFrontLabelProps<Entry>) {
  const { label, children, ...list } = props;
  if (!label) return children;
  return (
    <View style={styles.list}>
      {children}
      <FrontLabel {...list} label={label} />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  window: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none' },
  label: { alignSelf: 'flex-start' },
});
