/*
 * Renders a strip whose two labels have the same text and presses the second, to prove that a
 * label is chosen by its place and not by its words.
 */
import { render, screen, userEvent } from '@testing-library/react-native';
import { useState } from 'react';

import { ThemeProvider } from '../theme/ThemeProvider';
import { TopTabView } from './TopTabView';

function Floors() {
  const [floor, setFloor] = useState(0);
  return (
    <TopTabView
      labels={['Ground floor', 'Ground floor']}
      selectedIndex={floor}
      onLabelSelected={(_, chosen) => setFloor(chosen)}
    />
  );
}

test('of two buildings’ ground floors each can be chosen', async () => {
  await render(
    <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
      <Floors />
    </ThemeProvider>,
  );
  // `Floors` feeds the index back as `selectedIndex`, so the press makes the full round.
  await userEvent.press(screen.getAllByRole('tab')[1]!);
  const [first, second] = screen.getAllByRole('tab');
  expect(first).not.toBeSelected();
  expect(second).toBeSelected();
});
