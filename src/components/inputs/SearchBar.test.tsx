/*
 * Types, submits and presses the clear button of a rendered search bar, then checks what the
 * caller was told and that the field is empty.
 */
import { fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { SearchBar } from './SearchBar';

test('clearing cancels first, then reports the empty text', async () => {
  // The callbacks share one list, so the final comparison covers their order too.
  const told: string[] = [];
  await render(
    <SearchBar
      onCancelPress={() => told.push('cancel')}
      onChangeText={(text) => told.push(text)}
      onSubmitSearch={(text) => told.push(`submit ${text}`)}
    />,
  );
  const field = screen.getByPlaceholderText('Search');
  await fireEvent.changeText(field, 'heart');
  await fireEvent(field, 'submitEditing');
  await userEvent.press(screen.getByRole('button', { name: 'Cancel' }));
  expect(told).toEqual(['heart', 'submit heart', 'cancel', '']);
  expect(field).toHaveProp('value', '');
});
