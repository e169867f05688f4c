import { demo, runDemoServer } from '../../app/testing/demoServer';

import { store } from '../../app/store';
import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { confirmAccount } from './accountActions';

runDemoServer();

/** What the next dialog says and offers. */
function readDialog() {
  const dialog = dialogQueue.first();
  if (dialog?.kind !== 'alert') return undefined;
  dialogQueue.remove(dialog.id);
  return [dialog.title, ...dialog.buttons.map(({ text }) => text)];
}

test('a letter that is read on another device says what its link has done', async () => {
  createTestStore();
  connectFeatures();
  const letter = { to: 'new.member@orvane.example.org', about: 'confirm', token: 'once' };
  await demo.has({ letters: [letter] });
  const follow = () => store.dispatch(confirmAccount(letter.token));
  await follow();
  expect(readDialog()).toEqual(['Your email address has been verified', 'Cancel', 'Sign in']);
  await follow();
  expect(readDialog()).toEqual(['This link no longer works', 'Cancel', 'Sign in']);
});
