/*
 * Works `DropdownWithModal` through its buttons as a user would: choose one option, change to
 * another, then tap that one again.
 */
import { render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { ThemeProvider } from '../theme/ThemeProvider';
import { DropdownWithModal } from './Dropdown';

test('the second tap on the chosen option clears the choice', async () => {
  const told: [boolean, string][] = [];
  await render(
    <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
      <DropdownWithModal
        data={[
          { value: 'a', label: 'Hall A' },
          { value: 'b', label: 'Hall B' },
        ]}
        onChangeOption={(isChosen, value) => told.push([isChosen, value])}
      />
    </ThemeProvider>,
  );
  const choose = async (field: string, option: string) => {
    await userEvent.press(screen.getByRole('button', { name: new RegExp(`^${field}`) }));
    // When the field already shows the wanted option, two buttons match; the last one is the
    // option in the sheet.
    await userEvent.press(
      screen.getAllByRole('button', { name: new RegExp(`^${option}`) }).at(-1)!,
    );
    // One button left means that the sheet has closed, so the next step can't meet its options.
    await waitFor(() => expect(screen.getAllByRole('button')).toHaveLength(1));
  };
  await choose('Choose an option', 'Hall A');
  await choose('Hall A', 'Hall B');
  await choose('Hall B', 'Hall B');
  expect(told).toEqual([
    [true, 'a'],
    [true, 'b'],
    [false, 'b'],
  ]);
  expect(screen.getByRole('button', { name: /^Choose an option/ })).toBeTruthy();
});
