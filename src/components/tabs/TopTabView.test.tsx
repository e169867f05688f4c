import { render, screen, userEvent } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { ThemeProvider } from '../theme/ThemeProvider';
import { TopTabView } from './TopTabView';

const FLOORS = ['Ground floor', 'First floor', 'Roof'];

function Floors() {
  const [floor, setFloor] = useState(0);
  return (
    <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
      <TopTabView
        labels={FLOORS}
        selectedIndex={floor}
        onLabelSelected={(label) => setFloor(FLOORS.indexOf(label))}
      />
      <Text onPress={() => setFloor(0)}>Find the cloakroom</Text>
    </ThemeProvider>
  );
}

test('the strip follows a tap, and then whoever leads back without one', async () => {
  await render(<Floors />);
  const chosen = () => screen.getByRole('tab', { selected: true });
  await userEvent.press(screen.getByText('First floor'));
  expect(chosen()).toHaveTextContent('First floor');
  await userEvent.press(screen.getByText('Find the cloakroom'));
  expect(chosen()).toHaveTextContent('Ground floor');
});
