/*
 * Shows tabs in three forms: pages with their own bar, a bare row of labels, and a row of dates.
 * The paged view is given only its pages, while the labels and dates are controlled, with the
 * choice held in a small wrapper component. Each form appears with few and with many entries.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DateTabView } from '../../src/components/tabs/DateTabView';
import { TabPage, TabView } from '../../src/components/tabs/TabView';
import { TopTabView } from '../../src/components/tabs/TopTabView';
import { MediumText } from '../../src/components/text/texts';
import type { Examples } from '../examples';

/**
 * Serves as a map callback, so it must return a key; labels within one view therefore have to
 * differ. The index that map also passes is ignored.
 */
const page = (label: string) => (
  <TabPage key={label} tabLabel={label}>
    <MediumText text={`The page "${label}"`} style={styles.text} />
  </TabPage>
);

/**
 * Only the second argument of the callback, the index, is used. Selection is by position, so it
 * would point at another label if the labels were reordered.
 */
function Floors({ labels }: { labels: string[] }) {
  const [index, setIndex] = useState(0);
  return (
    <TopTabView
      labels={labels}
      selectedIndex={index}
      onLabelSelected={(_, chosen) => setIndex(chosen)}
    />
  );
}

/**
 * Pads the day to two digits: first 4 and count 4 give days 04, 05, 06 and 07. Nothing rolls over
 * into the next month, so first + count - 1 must not exceed 31.
 */
const daysFrom = (first: number, count: number) =>
  Array.from({ length: count }, (_, i) => `2027-03-${String(first + i).padStart(2, '0')}`);

function Days({ dates, chosen }: { dates: string[]; chosen: number }) {
  // chosen is an index read at the first render only; later the state holds the date string
  // itself. Index 1 of days 04 to 07 starts on 05, and an index outside the list would start with
  // undefined.
  const [date, setDate] = useState(dates[chosen]);
  return <DateTabView dates={dates} selectedDate={date} onDateSelected={setDate} />;
}

export const tabs: Examples = {
  'Two pages': () => (
    <View style={styles.pages}>
      <TabView>{['Messages', 'Participants'].map(page)}</TabView>
    </View>
  ),
  'Many pages': () => (
    <View style={styles.pages}>
      <TabView initialItemIndex={1}>
        {['Information', 'Schedule', 'Interactive', 'Resources', 'Contact'].map(page)}
      </TabView>
    </View>
  ),
  'On a dark bar': () => (
    <View style={styles.pages}>
      <TabView backgroundColor="#12355b" fixedTabBar selectedColor="#ffffff">
        {['Now', 'Next', 'Later'].map(page)}
      </TabView>
    </View>
  ),
  'Two floors': () => <Floors labels={['Ground floor', 'First floor']} />,
  'Many floors': () => (
    <Floors labels={['Ground floor', 'First floor', 'Second floor', 'Roof', 'Garden']} />
  ),
  Days: () => <Days dates={daysFrom(4, 4)} chosen={1} />,
  'Many days': () => <Days dates={daysFrom(1, 28)} chosen={17} />,
};

const styles = StyleSheet.create({ pages: { height: 140 }, text: { padding: 16 } });
