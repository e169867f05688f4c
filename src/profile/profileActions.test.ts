/*
 * Loads and saves a member's profile against a demo server, and checks both what the store holds
 * afterwards and what the requests carried. The account is prepared before the sign-in with
 * surplus links and nearly empty contact data, so the first load already has to choose and fill
 * in.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import { waitFor } from '@testing-library/react-native';

import { getSamples } from '../app/analytics/samples';
import type { AppStore } from '../app/store';
import { GET_AUTH_SETTINGS, getCurrentUser, setUserData } from '../auth/authState';
import { updateChatAccount } from '../content/eventConfigurationState';
import { startEditing } from './editedProfile';
import { getFullProfile, updateFullProfile } from './profileActions';
import { connectFeatures } from '../root/connectFeatures';
import { createTestStore } from '../root/testing/createTestStore';
import { signIn } from '../root/testing/signIn';

runDemoServer();

const MEMBER = 4711;

let store: AppStore;

/**
 * `day` decides which link of a kind is the newest: of the three websites, link 2 with day 3 wins.
 */
const link = (id: number, type: string, day: number) => ({
  ...{ id, type, url: `${type}.example.org/${id}` },
  updatedAt: `2027-01-0${day}T08:00:00.000Z`,
});

beforeEach(async () => {
  const accounts = (await demo.state()).accounts as { id: number }[];
  const Links = [
    ...[link(1, 'website', 2), link(2, 'website', 3), link(3, 'website', 1)],
    ...[link(4, 'twitter', 1), link(5, 'pigeon', 1)],
  ];
  const more = { Links, Contact: { phone: null }, Country: null };
  await demo.has({
    accounts: accounts.map((one) => (one.id === MEMBER ? { ...one, more } : one)),
  });
  store = createTestStore();
  connectFeatures();
  await signIn();
  await store.dispatch(getFullProfile());
});

test('a profile has one link of each kind, and all fields of its contact data', () => {
  const { Links, Contact } = getCurrentUser(store.getState());
  // The order is that of `SHOWN_LINKS`, with twitter before website. 'pigeon' is not in that list
  // and drops out.
  expect(Links.map(({ id }) => id)).toEqual([4, 2]);
  // The defaults stand in only for keys that the answer lacks, so the `null` it gives for `phone`
  // stays.
  expect(Contact).toMatchObject({ phone: null, email: '', phoneCode: null, UserId: MEMBER });
});

test('a profile comes also while the organisation that keeps it can not be reached', async () => {
  const { settings } = store.getState().auth;
  const data = { ...settings, type: 'email', externalProfileSync: 'guild' };
  store.dispatch(GET_AUTH_SETTINGS.SUCCESS({ data }));
  await demo.misbehave({ path: 'profileSync', how: 'status', status: 503 });
  // Emptied first, so that the name can only come back through the load, which goes on after the
  // failed sync.
  store.dispatch(setUserData({ firstName: '' }));
  await store.dispatch(getFullProfile());
  expect(getCurrentUser(store.getState()).firstName).toBe('Inés');
});

test('a save sends what was changed, and takes back nothing that came meanwhile', async () => {
  const edited = startEditing(getCurrentUser(store.getState()));
  const chat = { jid: '4711@chat.example.org', jpassword: 'q7Zk2m' };
  // Arrives after the editing has begun. A save that wrote the whole user back as it was then
  // would lose it.
  store.dispatch(updateChatAccount(chat));
  const [twitter, website] = edited.Links;
  const Links = [twitter, { ...website, url: '', shouldUpdate: true }];
  await store.dispatch(updateFullProfile({ ...edited, jobTitle: 'Diver', Links }));

  const saved = (await demo.requests()).find(({ method }) => method === 'PATCH')!;
  const { links, info, ...others } = saved.body as Record<string, unknown>;
  // Of the two links only the one marked `shouldUpdate` is sent, and the mark itself stays behind.
  expect(links).toEqual([{ id: 2, type: 'website', url: '' }]);
  expect(info).toMatchObject({ jobTitle: 'Diver' });
  expect(others).not.toHaveProperty('countryId');
  expect(getCurrentUser(store.getState())).toMatchObject({ jobTitle: 'Diver', chat });
  // `updateFullProfile` does not wait for the sample, so it may come after the save has returned.
  await waitFor(async () => expect(await getSamples()).toMatchObject([{ name: 'user' }]));
});
