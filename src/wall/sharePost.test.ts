/*
 * Makes the system's share call fail and expects an alert in the dialog queue.
 */
import { waitFor } from '@testing-library/react-native';
import { Share } from 'react-native';

import { dialogQueue } from '../platform/dialogs/dialogQueue';
import { createTestStore } from '../root/testing/createTestStore';
import { sharePost } from './sharePost';

test('who can’t share a post hears so', async () => {
  createTestStore();
  jest.spyOn(Share, 'share').mockRejectedValue(new Error('No app takes it.'));
  sharePost({ message: 'Mosses!' });
  // sharePost returns before the sharing has ended, so the alert has to be waited for.
  await waitFor(() => expect(dialogQueue.first()).toMatchObject({ kind: 'alert' }));
});
