/*
 * Follows an invite while another event is open and a form is in use, and checks that the member
 * is asked first and stays where they are.
 */
import { runDemoServer } from '../../app/testing/demoServer';

import { renderHook } from '@testing-library/react-native';

import { getCurrentEvent } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { useTypedForm } from '../../app/typedForms';
import { setEventInfo } from '../../content/eventConfigurationState';
import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { loadSocietyData } from '../societyActions';
import { followInvite } from './followInvite';

runDemoServer();

test('an invite to another event asks before it closes a form that is being filled in', async () => {
  const store = createTestStore();
  connectFeatures();
  // Loads the events first: `followInvite` reports an error for an event that the society does not
  // have.
  await store.dispatch(loadSocietyData());
  store.dispatch(setEventInfo({ id: 'open', name: 'Open' }));
  // Mounting the hook alone is enough to count as a form being filled in.
  await renderHook(() => useTypedForm(true));
  const eventId = '6a11c0a57e00000000000002';
  await followInvite(
    store,
    btoa(JSON.stringify({ token: 'a', email: 'lena@example.org', eventId })),
  );
  expect(dialogQueue.first()).toMatchObject({ title: translate('profileCancelEditTitle') });
  // Nobody has answered the dialog, so the open event must still be the old one.
  expect(getCurrentEvent(store.getState()).id).toBe('open');
});
