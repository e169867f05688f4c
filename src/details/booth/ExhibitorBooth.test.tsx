/*
 * Renders a booth inside a store and a navigator and checks what different users get to see: tabs,
 * downloads, the sign-in button and the meeting request. `show` does the setup for the tests and
 * returns the labels of the tabs. The tables vary the user, the exhibitor's own params and those
 * of its type.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { PRAVIK_LOGIN } from '../../auth/authState';
import type { DetailItem } from '../../content/queries/detailItem';
import { createTestStore } from '../../root/testing/createTestStore';
import { ExhibitorBooth } from './ExhibitorBooth';

const Stack = createNativeStackNavigator();

/**
 * Stands both in the member's groups and in the restriction, which is what makes the two match.
 */
const MEMBERS = 12;

type Who = 'nobody' | 'guest' | 'member';

const link = { id: 'l', kind: 'Link', name: 'Price list', url: 'https://orvane.example.org/' };
const talk = { id: 't', kind: 'Timeslot', name: 'Rope, live', start: '2027-03-04T09:00:00.000Z' };

const downloads = { type: 'Link', title: 'Downloads', items: [link] };
const whole = {
  infoObj: { title: 'About', text: '<p>Rope.</p>' },
  sections: [downloads, { type: 'Timeslot', title: 'Hosts', items: [talk] }],
};

/**
 * The type's id "x" is the ending that tab ids must carry to count for this booth. Polling is
 * filled in here, so a missing tab for taking part is not due to missing content.
 */
const createBooth = (params: object, ofType: object, content: object) =>
  ({
    id: 'i',
    kind: 'Institution',
    name: 'Wexmoor Rope & Net',
    interactivity: [{ id: 'polling', name: 'Polling', filled: true }],
    params,
    ...content,
    objectType: { id: 'x', sections: [], params: { showClickBooth: true, ...ofType } },
  }) as unknown as DetailItem;

/**
 * A guest is signed in but belongs to no group; guest and member share the user id 4711.
 */
async function show(who: Who, params: object, ofType: object, content: object = whole) {
  const store = createTestStore();
  const userGroups = who === 'member' ? [{ id: MEMBERS }] : [];
  if (who !== 'nobody') store.dispatch(PRAVIK_LOGIN.SUCCESS({ data: { id: 4711, userGroups } }));
  await render(
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="detail">
            {() => <ExhibitorBooth exhibitor={createBooth(params, ofType, content)} />}
          </Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  return screen.queryAllByRole('tab').map((tab) => tab.props.accessibilityLabel as string);
}

const CARD = { hasBusinessCardFeature: true };
const PHONE = { contactPhoneNumber: '+44 20 7946 0100' };
const USUAL = ['Info', 'Resources', 'Schedule'];

/**
 * The orders count down, against the order of the list: three ids get 3, 2 and 1. A booth that
 * kept the list's order would therefore fail.
 */
const configured = (...ids: string[]) => ({
  tabRestrictionsWithOrder: ids.map((id, place) => ({ id, name: '', order: ids.length - place })),
});

// A business card brings the contact tab only to somebody signed in, a phone number also to
// nobody. In the last row Info has order 1, Resources 2 and Contact 5, hence their sequence.
test.each<[Who, object, object, string[]]>([
  ['nobody', {}, {}, USUAL],
  ['nobody', CARD, {}, USUAL],
  ['guest', CARD, {}, [...USUAL, 'Contact']],
  ['nobody', PHONE, {}, [...USUAL, 'Contact']],
  // By their order, without those of other types, and never with one to take part.
  [
    'guest',
    PHONE,
    configured(
      'tabContactRestrictedGroup_x',
      'tabInteractiveRestrictedGroup_x',
      'tabScheduleRestrictedGroup_y',
      'tabResourcesRestrictedGroup_x',
      'tabInfoRestrictedGroup_x',
    ),
    ['Info', 'Resources', 'Contact'],
  ],
])('for %s, with %j of type %j, a booth has the tabs %j', async (who, params, ofType, tabs) => {
  expect(await show(who, params, ofType)).toEqual(tabs);
});

// No group leaves the downloads open, -1 asks for a sign-in, and a group's id asks for membership
// in it.
test.each<[Who, number | undefined, boolean]>([
  ['nobody', undefined, true],
  ['nobody', -1, false],
  ['guest', -1, true],
  ['guest', MEMBERS, false],
  ['member', MEMBERS, true],
])('%s sees downloads for group %s: %s', async (who, tabResourcesRestrictedGroup, isOpen) => {
  await show(who, {}, { tabResourcesRestrictedGroup }, { sections: [downloads] });
  expect(screen.queryAllByText('Price list')).toHaveLength(isOpen ? 1 : 0);
  // A guest outside the group gets no button, being signed in already.
  const hasSignIn = who === 'nobody' && !isOpen;
  expect(screen.queryAllByRole('button', { name: 'Sign in' })).toHaveLength(hasSignIn ? 1 : 0);
});

// The guest's own id is 4711, so that representative is the guest, who cannot ask for a meeting
// with himself. Without a sign-in there is no own id to match.
test.each<[Who, number, boolean]>([
  ['nobody', 4711, true],
  ['guest', 4712, true],
  ['guest', 4711, false],
])('%s can ask to meet the one representative %s: %s', async (who, userId, canMeet) => {
  await show(who, { representatives: [{ userId }] }, {}, {});
  const button = screen.queryAllByRole('button', { name: /Request meeting/ });
  expect(button).toHaveLength(canMeet ? 1 : 0);
});

// Each `show` creates its own store, so the text cannot come back from there. It has to outlast
// both the unmounting and the first store, under the same user and exhibitor.
test('what is written to an exhibitor waits while the member looks elsewhere', async () => {
  const message = () => screen.getByPlaceholderText('Message (optional)');
  await show('guest', CARD, {}, {});
  await fireEvent.changeText(message(), 'Do you rent boats?');
  await screen.unmount();
  await show('guest', CARD, {}, {});
  expect(message()).toHaveProp('value', 'Do you rent boats?');
});
