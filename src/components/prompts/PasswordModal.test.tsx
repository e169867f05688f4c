/*
 * Plays a caller that checks a password, hides the prompt when it is right and can ask again. It
 * covers how long the typed text and the refusal last.
 */
import { fireEvent, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { ThemeProvider } from '../theme/ThemeProvider';
import { PasswordModal } from './PasswordModal';

function Door() {
  const [isAsking, setIsAsking] = useState(true);
  const [isHidden, setIsHidden] = useState(false);
  return (
    <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
      <PasswordModal
        isVisible={isAsking}
        inputPlaceholder="Password"
        confirmButtonLabel="Enter"
        tintColor="#0b7a75"
        onSubmitPress={(password) => {
          // A returned text is the refusal; returning nothing means the password was accepted, and
          // the caller hides the prompt itself.
          if (password !== 'open sesame') return 'That is not it';
          setIsAsking(false);
        }}
        onModalHide={() => setIsHidden(true)}
      />
      {isHidden && <Text onPress={() => setIsAsking(true)}>Ask again</Text>}
    </ThemeProvider>
  );
}

test('a wrong password stays to be mended; a right one is gone the next time', async () => {
  await render(<Door />);
  const user = userEvent.setup();
  const field = () => screen.getByLabelText('Password');

  await fireEvent.changeText(field(), 'open sesam');
  await user.press(screen.getByRole('button', { name: 'Enter' }));
  expect(field()).toHaveProp('value', 'open sesam');
  expect(screen.getByRole('alert')).toHaveTextContent('That is not it');

  // Typing alone removes the message, as it belonged to "open sesam" and the field now holds
  // another text.
  await fireEvent.changeText(field(), 'open sesame');
  expect(screen.queryByRole('alert')).toBeNull();
  await user.press(screen.getByRole('button', { name: 'Enter' }));
  // The field is emptied when the panel has hidden, so the prompt may only be opened again after
  // that.
  await waitFor(() => expect(screen.getByText('Ask again')).toBeVisible());
  await user.press(screen.getByText('Ask again'));
  expect(field()).toHaveProp('value', '');
});
