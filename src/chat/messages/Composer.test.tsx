/*
 * Switches one store between two conversations and checks what the field and the drafts hold.
 * `show` unmounts before it renders, so a text that comes back must have been kept in the store
 * and not in the component. The steps build on each other: the room's draft is left unsent on
 * purpose for the last checks.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { loggedOut } from '../../auth/authState';
import { createTestStore } from '../../root/testing/createTestStore';
import { draftKeyOf } from '../talkState';
import { Composer } from './Composer';

test('each conversation keeps its own text, until it is sent or its writer signs out', async () => {
  const store = createTestStore();
  const sent: string[] = [];
  const show = async (key: string) => {
    await cleanup();
    await render(
      <Provider store={store}>
        <Composer draftKey={key} onSend={(text) => sent.push(text)} />
      </Provider>,
    );
  };
  const field = () => screen.getByLabelText('Write a message here.');
  // A room may have the number of a user.
  const [tomas, room] = [draftKeyOf({ id: 7 }, true), draftKeyOf({ id: 7, roomId: '7' }, false)];

  await show(tomas);
  await fireEvent.changeText(field(), 'Coffee?');
  await show(room);
  expect(field().props.value).toBe('');
  await fireEvent.changeText(field(), 'Which hall?');
  await show(tomas);
  expect(field().props.value).toBe('Coffee?');
  await fireEvent.press(screen.getByLabelText('Send'));
  // Sending removes the entry of the draft instead of leaving an empty text, so only the room's
  // key remains.
  expect([sent, store.getState().talk.drafts]).toEqual([['Coffee?'], { [room]: 'Which hall?' }]);
  await act(() => void store.dispatch(loggedOut()));
  expect(store.getState().talk.drafts).toEqual({});
});
