/*
 * Drives the selection list through a real native stack, from the first press to the closing of
 * the modal screen. Each test starts on a stack whose upper screen is the list with Boats already
 * chosen. What the list reports lands in a variable of the module, which the test compares after
 * confirming.
 */
import '@shopify/flash-list/jestSetup';

import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen, userEvent } from '@testing-library/react-native';
import { ThemeProvider } from '../theme/ThemeProvider';
import { SelectionList } from './SelectionList';

const Stack = createNativeStackNavigator();
const data = ['Cardiology', 'Africa', 'Boats'].map((name) => ({ id: name, name }));

/**
 * Stays undefined until the list reports, so a missing report can't pass for an empty choice.
 */
let confirmed: string[] | undefined;

const Choice = () => (
  <SelectionList
    data={data}
    initialSelectedItemIds={['Boats']}
    onItemsSelected={(entries) => {
      confirmed = entries.map(({ name }) => name);
    }}
  />
);

const press = (label: string) => userEvent.press(screen.getByText(label));

beforeEach(async () => {
  // Shared by the whole module, so it is cleared before each render.
  confirmed = undefined;
  // Two routes are on the stack from the start: confirming goes back, which needs a screen
  // underneath.
  await render(
    <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
      <NavigationContainer
        initialState={{ routes: [{ name: 'Filters' }, { name: 'CommonModalInner' }] }}
      >
        <Stack.Navigator>
          <Stack.Screen name="Filters">{() => null}</Stack.Screen>
          <Stack.Screen name="CommonModalInner" component={Choice} />
        </Stack.Navigator>
      </NavigationContainer>
    </ThemeProvider>,
  );
});

it('reports what was chosen in the order of choosing, hidden by a search or not', async () => {
  await press('Cardiology');
  // Matches Cardiology and Africa whatever the case and position of the letters, and hides Boats,
  // which must stay chosen.
  await userEvent.type(screen.getByLabelText('Search'), 'CA');
  expect(screen.getByText('SEARCH RESULTS')).toBeOnTheScreen();
  expect(screen.queryByText('Boats')).toBeNull();
  await press('Africa');
  await press('Confirm');
  expect(confirmed).toEqual(['Boats', 'Cardiology', 'Africa']);
  expect(screen.queryByText('Confirm')).toBeNull();
});
