/*
 * Checks that LongList contains the failure of a single row: the others stay, the error is
 * reported once, and the row appears when its data is complete.
 */
import '@shopify/flash-list/jestSetup';

import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { crash } from '../../platform/services/crash';
import { createTestStore } from '../../root/testing/createTestStore';
import { LongList } from './LongList';

/** As servers deliver it: nothing is certain. */
type Person = { id: string; name?: string };

/**
 * The exclamation mark silences the type checker only; without a name this throws while rendering,
 * which is what the test needs.
 */
const Row = ({ person }: { person: Person }) => <Text>{person.name!.toUpperCase()}</Text>;

const list = (people: Person[]) => (
  <LongList
    entries={people}
    keyOf={({ id }) => id}
    typeOf={() => 'row'}
    renderEntry={(person) => <Row person={person} />}
  />
);

test('a row that cannot be drawn takes no other along, and shows once it can', async () => {
  createTestStore();
  // React logs caught render errors to the console, so the expected one is muted until
  // mockRestore.
  const report = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const crashes = jest.spyOn(crash, 'capture');
  const people = [{ id: 'a', name: 'Ada' }, { id: 'b' }];
  const { rerender } = await render(list(people));
  // A new array with the same people draws the list again, and the broken row must not be reported
  // a second time.
  await rerender(list([...people]));
  expect(crashes).toHaveBeenCalledTimes(1);
  expect(screen.getByText('ADA')).toBeOnTheScreen();
  expect(screen.queryByRole('alert')).toBeNull();
  report.mockRestore();
  // The id stays b, so a row that failed before must recover under the same key.
  await rerender(list([{ id: 'b', name: 'Bea' }]));
  expect(screen.getByText('BEA')).toBeOnTheScreen();
});
