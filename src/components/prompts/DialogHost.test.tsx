/*
 * Runs an alert and an action sheet through the shared queue and the real host, from the request
 * to the recorded answers.
 */
import { render, screen, userEvent, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { showActionSheet, showAlert } from '../../platform/dialogs/dialog';
import { DialogHost } from './DialogHost';
import { ThemeProvider } from '../theme/ThemeProvider';

/**
 * The cast lets a single colour stand in for the full set; the filled buttons and the sheet's
 * cancel row use it.
 */
const Themed = ({ children }: { children: ReactNode }) => (
  <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>{children}</ThemeProvider>
);

test('dialogs wait for a host and for each other, and answer with what was chosen', async () => {
  const answers: (string | number)[] = [];
  showAlert('Remove this event?', 'Notes go with it.', [
    { text: 'Keep', style: 'cancel', onPress: () => answers.push('keep') },
    { text: 'Remove', style: 'destructive', onPress: () => answers.push('remove') },
  ]);
  // Asked for while the alert is still waiting, so it must stay second.
  showActionSheet({ options: ['Cancel', 'Open'], cancelButtonIndex: 0 }, (i) => answers.push(i));

  await render(<DialogHost />, { wrapper: Themed });
  const user = userEvent.setup();
  expect(screen.queryByText('Open')).toBeNull();
  await user.press(screen.getByRole('button', { name: 'Remove' }));
  // The sheet follows only once the alert has reported that it is hidden, hence the wait.
  await waitFor(() => expect(screen.getByText('Open')).toBeVisible());
  expect(screen.queryByText('Remove')).toBeNull();
  await user.press(screen.getByRole('button', { name: 'Cancel' }));
  // The alert answers through its button's own handler, the sheet with the index of the option:
  // Cancel is 0.
  expect(answers).toEqual(['remove', 0]);
});
