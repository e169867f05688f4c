import { demo, runDemoServer } from '../../app/testing/demoServer';

import { store } from '../../app/store';
import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { getLoggedUserId } from '../authState';
import { confirmAccount } from './accountActions';

runDemoServer();

/** What the next dialog says and offers. */
function readDialog() {
  const dialog = dialogQueue.first();
  if (dialog?.kind !== 'alert') return undefined;
  dialogQueue.remove(dialog.id);
  return [dialog.title, ...dialog.buttons.map(({ text }) => text)];
}

const letter = { to: 'new.member@orvane.example.org', about: 'confirm', token: 'once' };
const follow = () => store.dispatch(confirmAccount(letter.token));

beforeEach(async () => {
  createTestStore();
  connectFeatures();
  await demo.has({ letters: [letter] });
});

test('a letter that is read on another device says what its link has done', async () => {
  await follow();
  expect(readDialog()).toEqual(['Your email address has been verified', 'Cancel', 'Sign in']);
  await follow();
  expect(readDialog()).toEqual(['This link no longer works', 'Cancel', 'Sign in']);
});

test('a letter for somebody else confirms their address, and who is signed in stays', async () => {
  await signIn();
  await follow();
  expect(readDialog()).toEqual(['Your email address has been verified', 'OK']);
  const accounts = (await demo.state()).accounts as { email: string; confirmed: boolean }[];
  expect(accounts.find(({ email }) => email === letter.to)).toMatchObject({ confirmed: true });
  expect(getLoggedUserId(store.getState())).toBe(4711);
});
