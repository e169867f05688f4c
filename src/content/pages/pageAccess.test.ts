/*
 * Runs the access check and the password prompt against the app's store, dialog queue and
 * key-value storage. Signing in is a dispatched action, alerts are read from the queue, and the
 * prompt is answered through the handlers that it holds in the state. Every test begins with
 * `createTestStore`.
 */
import { store } from '../../app/store';
import { PRAVIK_LOGIN, setUserData, setInstallEventWithoutSigning } from '../../auth/authState';
import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import { keyValueStore } from '../../platform/storage/keyValueStore';
import { createTestStore } from '../../root/testing/createTestStore';
import { getPasswordAlert } from './accessRestrictionsState';
import { handlePagePasswordProtection, userHasAccessToPage } from './pageAccess';

/**
 * Empties the queue while reading it, so that a later call tells only of the alerts shown since.
 */
const alertTitles = () => {
  const titles: string[] = [];
  for (let dialog = dialogQueue.first(); dialog; dialog = dialogQueue.first()) {
    titles.push(dialog.title ?? '');
    dialogQueue.remove(dialog.id);
  }
  return titles;
};

const signIn = (userGroups: { id: number }[]) =>
  store.dispatch(PRAVIK_LOGIN.SUCCESS({ data: { id: 1, email: 'ada@example.org', userGroups } }));

beforeEach(() => {
  createTestStore();
});

test('only members of a group see its pages, and the others are told once per check', () => {
  const check = { accessRestrictions: '12' };
  expect(userHasAccessToPage(check)).toBe(false);
  // Signed out, the check goes to the sign-in and adds no alert, because `showLoginAlert` is false
  // unless asked for.
  expect(alertTitles()).toEqual([]);
  signIn([{ id: 7 }]);
  expect(userHasAccessToPage(check)).toBe(false);
  // Refused as well, but silently: two refusals leave one title in the queue.
  expect(userHasAccessToPage({ ...check, showGroupAlert: false })).toBe(false);
  expect(alertTitles()).toEqual(['No access']);
  // The lock is the text '12' and the group's id the number 12; they have to match all the same.
  store.dispatch(setUserData({ userGroups: [{ id: 12 }] }));
  expect(userHasAccessToPage(check)).toBe(true);
});

test('a guest of an event passes the sign-in of its pages, but not their groups', () => {
  store.dispatch(setInstallEventWithoutSigning());
  const pages = ['pravik', '12'].map((accessRestrictions) => ({ accessRestrictions }));
  expect(pages.map((page) => userHasAccessToPage(page))).toEqual([false, false]);
  // The guest now counts as a member, which is enough for 'pravik', while '12' still needs a group
  // that a guest doesn't have.
  const asGuest = pages.map((page) => userHasAccessToPage({ ...page, allowGuest: true }));
  expect(asGuest).toEqual([true, false]);
});

describe('a page with a password', () => {
  const password = 'lighthouse';
  let visits = 0;
  const callback = () => {
    visits += 1;
  };
  const open = (pageName: string, expected = password) =>
    handlePagePasswordProtection({ password: expected, pageName, callback });
  const prompt = () => getPasswordAlert(store.getState());
  // Waits 550 ms because the page's callback runs 500 ms after the right password; with a shorter
  // wait the visit would not be counted yet.
  const enter = async (text: string) => {
    const problem = await prompt().onSubmit?.(text);
    await new Promise((resolve) => setTimeout(resolve, 550));
    return problem;
  };

  beforeEach(() => {
    visits = 0;
  });

  test('opens after the right one, and later without asking until it changes', async () => {
    await open('Closed doors');
    expect(await enter('Lighthouse')).toBe('Password incorrect');
    expect([visits, prompt().password]).toEqual([0, password]);
    await enter(password);
    expect([visits, prompt().password]).toEqual([1, '']);
    expect(await keyValueStore.get('Closed doors')).not.toContain(password);
    await open('Closed doors');
    expect(visits).toBe(2);
    // The digest kept for the old password doesn't match the new one, so the prompt returns and
    // the visits stay at 2.
    await open('Closed doors', 'breakwater');
    expect([visits, prompt().password]).toEqual([2, 'breakwater']);
    prompt().onCancel?.();
    expect(prompt().password).toBe('');
  });

  // The page bears the name of an entry of the app. The right password still opens it, but nothing
  // is stored under that name.
  test("never overwrites the app's own entries", async () => {
    await keyValueStore.set('currentEvent', '{"id":"5"}');
    await open('currentEvent');
    await enter(password);
    expect([visits, await keyValueStore.get('currentEvent')]).toEqual([1, '{"id":"5"}']);
  });
});
