/*
 * Puts two pages into one route, each with an icon of its own, and reads from the route's
 * parameters which icons the header would get. The pages stay in the tree throughout; only the
 * value of `ChosenTab` changes.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen } from '@testing-library/react-native';
import { ChosenTab } from '../tabs/tabPages';
import type { HeaderParams } from './headerOptions';
import { usePageIcons } from './usePageIcons';

const Stack = createNativeStackNavigator();
const container = createNavigationContainerRef<Record<string, HeaderParams | undefined>>();

function WithIcon({ name }: { name: string }) {
  usePageIcons(() => [{ name }], [name]);
  return null;
}

const Tabs = ({ chosen }: { chosen: string }) => (
  <NavigationContainer ref={container}>
    <Stack.Navigator>
      <Stack.Screen name="pages">
        {() =>
          ['filters', 'search'].map((name) => (
            <ChosenTab key={name} value={name === chosen}>
              <WithIcon name={name} />
            </ChosenTab>
          ))
        }
      </Stack.Screen>
    </Stack.Navigator>
  </NavigationContainer>
);

test('of several pages in tabs the header has the icons of the one in front', async () => {
  const icons = () =>
    container.getCurrentRoute()?.params?.headerRightIcons?.map(({ name }) => name);
  await render(<Tabs chosen="filters" />);
  expect(icons()).toEqual(['filters']);
  // Goes back to the first page as well, which then has to claim the header a second time.
  for (const chosen of ['search', 'filters']) {
    await screen.rerender(<Tabs chosen={chosen} />);
    expect(icons()).toEqual([chosen]);
  }
  // Neither page has this name. The parameter has to be gone, since an empty list would also
  // replace the icons from a screen's options.
  await screen.rerender(<Tabs chosen="a plain list" />);
  expect(icons()).toBeUndefined();
});
