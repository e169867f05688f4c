/*
 * Edits a post through the hook against a demo server: the text is changed, the editor closed and
 * opened again, and the change sent. One store serves both editors and carries the words between
 * them, so it is built once, outside the opening helper.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { leaveForms } from '../app/typedForms';
import { setEventInfo } from '../content/eventConfigurationState';
import { connectFeatures } from '../root/connectFeatures';
import { createTestStore } from '../root/testing/createTestStore';
import { signIn } from '../root/testing/signIn';
import { usePostDraft } from './usePostDraft';
import { loadPosts } from './wallActions';
import { getPost, selectAllPosts } from './wallSelectors';

runDemoServer();

const event = '6a11c0a57e00000000000002';
const stored = {
  ...{ id: 1, event, userId: 4711, time: '2027-03-04T08:00:00.000Z', image: null },
  ...{ message: 'Two seals', comments: [], likes: [] },
};

test('changes to a post outlive their editor until they are sent', async () => {
  const store = createTestStore();
  connectFeatures();
  store.dispatch(setEventInfo({ id: event, name: '' }));
  await demo.has({ wall: [stored] });
  await signIn();
  await store.dispatch(loadPosts());
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const onSent = jest.fn();
  // Looks the post up at each call, so the last check sees the sent text and not the record from
  // the start.
  const findPost = () => getPost(store.getState(), selectAllPosts(store.getState())[0]);
  const open = () => {
    const post = findPost();
    return renderHook(() => usePostDraft(post, onSent), { wrapper });
  };
  let editor = await open();
  await act(() => editor.result.current.setMessage('Three seals'));
  // Nothing would be lost: who follows a banner need not be asked.
  const follow = jest.fn();
  await act(() => leaveForms(follow));
  expect(follow).toHaveBeenCalled();
  // Unmounting discards the hook's own state, so the text found on reopening has come from the
  // store.
  await editor.unmount();
  editor = await open();
  expect(editor.result.current.message).toBe('Three seals');

  await act(() => editor.result.current.send());
  // The hook's send returns nothing to wait for; onSent is the sign that saving is done.
  await waitFor(() => expect(onSent).toHaveBeenCalled());
  await editor.unmount();
  expect(findPost()?.message).toBe('Three seals');
  // The key must be gone, not merely empty: { key: '' } would not equal {}.
  expect(store.getState().wallDrafts.texts).toEqual({});
});
