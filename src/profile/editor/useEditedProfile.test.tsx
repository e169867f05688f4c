/*
 * Renders the hook on a test store, so a dispatch there reaches it through `useSelector` while its
 * local changes stay in place.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { setUserData } from '../../auth/authState';
import { createTestStore } from '../../root/testing/createTestStore';
import { useEditedProfile } from './useEditedProfile';

test('what another device has saved meanwhile is not taken back', async () => {
  const store = createTestStore();
  store.dispatch(setUserData({ jobTitle: 'Diver', companyName: 'Tern Ltd' }));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const { result } = await renderHook(useEditedProfile, { wrapper });
  await act(async () => result.current.change({ companyName: 'Eider Ltd' }));
  await act(async () => {
    store.dispatch(setUserData({ jobTitle: 'Director', companyName: 'Tern & Sons' }));
  });
  // `jobTitle` was left alone and follows the store to "Director". `companyName` was changed, and
  // `changes` is spread over `stored`, so "Eider Ltd" covers the newer "Tern & Sons".
  expect(result.current.profile).toMatchObject({ jobTitle: 'Director', companyName: 'Eider Ltd' });
});
