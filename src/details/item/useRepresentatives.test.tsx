/*
 * Renders the hook for an institution's representatives against a demo server and follows its
 * result through sign-in, a slow answer and a failing one. The store is shared by all the renders,
 * while the hook's own state starts anew with each.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import type { DetailItem } from '../../content/queries/detailItem';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { useRepresentatives } from './useRepresentatives';

runDemoServer();

/**
 * The item carries names only, so a `jobTitle` in the result can come from nowhere but the
 * backend's profile.
 */
const representatives = [{ userId: 4712, firstName: 'Tomás', lastName: 'Keane' }];
const institution = { id: 'i', params: { representatives } } as unknown as DetailItem;

test('representatives are there by name before the backend answers, and stay when it fails', async () => {
  const store = createTestStore();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const show = () => renderHook(() => useRepresentatives(institution), { wrapper });
  const { result: nobody, unmount } = await show();
  expect(nobody.current).toEqual([]);
  await unmount();

  await signIn();
  // The delay leaves time to see the item's own names before the profile replaces them.
  await demo.misbehave({ path: 'fullProfile', delay: 100, times: 1 });
  const { result } = await show();
  expect(result.current).toMatchObject([{ id: 4712, firstName: 'Tomás', lastName: 'Keane' }]);
  await waitFor(() => expect(result.current).toMatchObject([{ id: 4712, jobTitle: 'Guest' }]));

  // A fresh render has no profile of its own, so the name that remains must come from the item.
  await demo.misbehave({ path: 'fullProfile', how: 'status' });
  const { result: failed } = await show();
  await waitFor(async () => expect((await demo.requests()).length).toBeGreaterThan(1));
  expect(failed.current).toMatchObject([{ lastName: 'Keane' }]);
});
