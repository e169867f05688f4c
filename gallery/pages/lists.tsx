/*
 * Opens a sample event, reads its sessions once and shows them in lists that differ in grouping
 * and layout. Because the data must be there first, the examples come from an async function, not
 * from a constant. Its closures all share the one array of sessions. Choices and the open flag
 * live in the small components, so they last only as long as their example is mounted.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { EventSize } from '../../demo/content/sizes.ts';
import { DefaultButton } from '../../src/components/buttons/DefaultButton';
import { Countries, type Country } from '../../src/components/lists/Countries';
import { GeneralList, type GeneralListProps } from '../../src/components/lists/GeneralList';
import { Group } from '../../src/components/lists/Group';
import { InfoForList } from '../../src/components/lists/InfoForList';
import { SelectionList } from '../../src/components/lists/SelectionList';
import { FullScreen } from '../../src/components/screen/FullScreen';
import type { Timeslot } from '../../src/content/schemas';
import type { Examples } from '../examples';
import { openSampleEvent } from '../sampleEvent';

const Stack = createNativeStackNavigator();

/**
 * Gives the list a fixed height to scroll in; the page around it sets none.
 */
const List = (props: GeneralListProps) => (
  <View style={styles.part}>
    <GeneralList {...props} />
  </View>
);

/** Most lists open when their data is there already. */
function OpenedLater({ items }: { items: Timeslot[] }) {
  // Closing removes the list altogether, so every opening mounts a new one with the data already
  // at hand. That is the case to watch here, as opposed to a list that is present from the start.
  const [isOpen, setIsOpen] = useState(false);
  const title = `${isOpen ? 'Close' : 'Open'} the programme`;
  return (
    <>
      <DefaultButton title={title} onPress={() => setIsOpen(!isOpen)} />
      {isOpen && (
        <View style={styles.screen}>
          <GeneralList items={items} />
        </View>
      )}
    </>
  );
}

function ChoiceOfMany({ items }: { items: Timeslot[] }) {
  // Keeps just the id and name that the selection needs. At least two sessions are required, since
  // the second one is selected at the start.
  const entries = items.map(({ id, name }) => ({ id, name }));
  // Travels as the children parameter of the screen below: FullScreen is mounted by the navigator,
  // so the list can't be nested in it as ordinary JSX.
  const list = <SelectionList data={entries} initialSelectedItemIds={[entries[1].id]} />;
  return (
    <View style={styles.part}>
      <NavigationContainer documentTitle={{ enabled: false }}>
        <Stack.Navigator>
          <Stack.Screen
            name="CommonModalInner"
            component={FullScreen}
            initialParams={{ title: 'Topics', children: list }}
          />
        </Stack.Navigator>
      </NavigationContainer>
    </View>
  );
}

/**
 * Local names in Latin, Greek and Hebrew letters show the rows in different scripts, one of them
 * written from right to left.
 */
const COUNTRIES: Country[] = [
  { id: 32, localName: 'België', name: 'Belgium' },
  { id: 30, localName: 'Ελλάδα', name: 'Greece' },
  { id: 972, localName: 'ישראל', name: 'Israel' },
];

function ChoiceOfCountry() {
  // Starts with id 32, Belgium. A press on Greece stores 30, which moves the mark to that row.
  const [active, choose] = useState<Country['id']>(32);
  return (
    <View style={styles.part}>
      <Countries items={COUNTRIES} active={active} onItemPress={({ id }) => choose(id)} />
    </View>
  );
}

/** `?event=big` fills the lists with 5,000 sessions. */
export async function openLists(): Promise<Examples> {
  // Where there is no location, as on a phone, the search text is undefined and the parameters are
  // empty. A missing parameter gives null, and the size becomes 'small'. The cast below checks
  // nothing, so any other text is passed on as it is.
  const size = new URLSearchParams(globalThis.location?.search).get('event') ?? 'small';
  const database = await openSampleEvent(size as EventSize);
  const items = database.objects('Timeslot', undefined, undefined, ['start', 'name']);
  // The first session must exist, as its start is read further down; only the start itself may be
  // missing.
  const [first, second, ...others] = items;
  // Needs at least one classifier in the event. Its type decides which classifiers 'By topic'
  // groups by.
  const topicType = database.objects('Classifier')[0].type;
  return {
    'Opened later': () => <OpenedLater items={items} />,
    // The day is the first ten characters of the start, which in an ISO time is the date without
    // the hour.
    Programme: () => (
      <View style={styles.screen}>
        <GeneralList items={items} listItemProps={{ day: first.start?.slice(0, 10) }} />
      </View>
    ),
    'By day': () => <List items={items} groupBy="day" />,
    'By initial': () => <List items={items} groupBy="initial" />,
    'By topic': () => (
      <List items={items} groupBy="classifier" groupListByClassifierTypeId={topicType} />
    ),
    'In sections': () => <List sections={{ Today: [first, second], Later: others }} />,
    'As cards': () => <List items={items} layout="grid" />,
    'A choice of many': () => <ChoiceOfMany items={items} />,
    'Choice of a country': ChoiceOfCountry,
    Information: () => <InfoForList text="Doors open fifteen minutes before each session." />,
    'A group': () => <Group data={{ title: 'Lunch sessions', value: [first, second] }} />,
  };
}

/**
 * Negative margins let the lists reach 16 further on either side than the other examples.
 */
const styles = StyleSheet.create({
  part: { height: 420, marginHorizontal: -16 },
  screen: { height: 800, marginHorizontal: -16 },
});
