/*
 * Builds the navigation tree from route names. Small helpers turn names into route entries,
 * makeStack joins those into stacks, and the root list puts each stack under a name of its own.
 * One screen may be a route in several stacks, as UserDetails is, and differ there in its options
 * or starting parameter. In the app of a single event, Society gets no header options and the root
 * gains one more stack.
 */
import { IS_SINGLE_EVENT } from '../app/build/properties';
import type { RouteName } from '../app/routes';
import { routeHeader } from '../components/header/useNavigationScreenOptions';
import { firstSocietyHeader } from '../society/home/useSocietyHeader';
import { later } from '../components/later';
import { makeStack, type StackRoute } from './makeStack';

/**
 * The entries carry a name and no component, unlike those of the event shells and the root:
 * plain('EventList') gives [{ name: 'EventList' }].
 */
const plain = (...names: RouteName[]): StackRoute[] => names.map((name) => ({ name }));

/** Routes that start with the parameter `inModalStack`. */
const further = (...names: RouteName[]): StackRoute[] =>
  names.map((name) => ({ name, inModalStack: true }));

/** A swipe must not end a call. */
const rooms = (): StackRoute[] =>
  plain('ModeratedSession', 'Captions', 'ViewRecording', 'RoundTable').map((route) => ({
    ...route,
    options: { gestureEnabled: false },
  }));

/**
 * Spread into the profile, personal and sign-in stacks, each time through further, so a name added
 * here becomes a route in all three and starts with inModalStack.
 */
const PROFILE_PAGES: RouteName[] = [
  'ProfileEdit',
  'ProfileContactEdit',
  'ProfileLinksEdit',
  'ProfileEditPassword',
  'ProfileDeleteAccount',
];

/**
 * Repeated imports of one module share a single evaluation, so the event routes with and without
 * intro use the same loaded module.
 */
export const loadEventShells = () => import('./event/EventComponent');
const loadLegacyShells = () => import('./event/EventLegacy');

export const EventScreen = later(async () => (await loadEventShells()).EventComponent);
export const LegacyEventScreen = later(async () => (await loadLegacyShells()).EventLegacy);

/** The event's own stacks draw the headers. */
const events = [
  { name: 'Event' as const, component: EventScreen },
  {
    name: 'EventWithoutIntro' as const,
    component: later(async () => (await loadEventShells()).EventComponentWithoutIntro),
  },
  { name: 'EventLegacy' as const, component: LegacyEventScreen },
  {
    name: 'EventLegacyWithoutIntro' as const,
    component: later(async () => (await loadLegacyShells()).EventLegacyComponentWithoutIntro),
  },
].map((route): StackRoute => ({ ...route, options: { headerShown: false } }));

/** A single event's app has no header here. */
const society: StackRoute = {
  name: 'Society',
  options: IS_SINGLE_EVENT ? undefined : routeHeader(firstSocietyHeader),
};

/**
 * Gestures are off for the whole stack here. The same option on the routes of rooms() matters in
 * PersonalScreenStack, which is made without it. React Navigation starts a stack on its first
 * route unless told otherwise, so the place of Society counts.
 */
const MainStack = makeStack(
  [
    society,
    ...events,
    ...plain('TopicalChat', 'GroupChat', 'PrivateChat', 'UserDetails', 'SocietyNewsFeed'),
    ...rooms(),
    ...plain('EventList'),
  ],
  { gestureEnabled: false },
);

const CommonModalStack = makeStack([
  ...plain('CommonModal', 'CommonModalInner'),
  ...further('detail', 'distributor', 'WebView'),
]);

const ProfileStack = makeStack([
  ...plain('Profile'),
  ...further(...PROFILE_PAGES, 'UserSettings', 'UserDetails'),
]);

/**
 * React Navigation refuses two screens of one name in the same navigator, so a new name must be
 * compared with PROFILE_PAGES and rooms() as well. UserDetails is plain here but comes through
 * further in ProfileStack, so only there does it start with inModalStack.
 */
const PersonalScreenStack = makeStack([
  ...plain('Personal', 'MyProgramme', 'MyFavorites', 'MyNotes', 'MyContacts', 'MyCheckins'),
  ...plain('AppointmentDetails'),
  ...further('CommonModal', 'detail', 'MyConversations', 'PrivateChat', 'GroupChat'),
  ...further('distributor'),
  ...plain('UserDetails'),
  ...further('UserSettings', 'MyDigitalBadge', 'AboutThisApp', 'Profile', ...PROFILE_PAGES),
  ...plain('GamificationOverview'),
  // Whoever leaves one comes back to their own programme.
  ...rooms(),
]);

const AuthMainScreenStack = makeStack([
  ...plain('AuthMainScreen'),
  ...further(...PROFILE_PAGES, 'UserSettings'),
]);

/**
 * Wraps a single screen in its own stack, so that it can open over the app from the root. Outer
 * and inner names differ: 'CountryScreenStack' at the root holds the route 'Country'.
 */
const one = (name: RouteName) => makeStack(plain(name));

/** The root of the tree: the first route holds the app, the others open over it. */
export const ROOT_ROUTES: StackRoute[] = [
  { name: 'MainStack', component: MainStack },
  { name: 'AskQuestionStack', component: one('AskQuestion') },
  { name: 'WebViewStack', component: one('WebView') },
  { name: 'WebViewIndependentStack', component: one('WebViewIndependent') },
  { name: 'CountryScreenStack', component: one('Country') },
  { name: 'CommonModalStack', component: CommonModalStack },
  { name: 'NotificationModalStack', component: one('NotificationModal') },
  { name: 'NotesStack', component: one('NotesEditor') },
  { name: 'ProfileStack', component: ProfileStack },
  { name: 'PostDetailStack', component: one('PostDetail') },
  { name: 'PostEditorStack', component: one('PostEditor') },
  {
    name: 'NotificationCenter',
    component: makeStack([
      ...plain('NotificationCenterScreen', 'AppointmentDetails', 'PrivateChat', 'UserDetails'),
    ]),
  },
  { name: 'PersonalScreenStack', component: PersonalScreenStack },
  ...(IS_SINGLE_EVENT
    ? [
        {
          name: 'SingleEventScreenStack' as const,
          component: makeStack(plain('SingleEventRestriction'), { gestureEnabled: false }),
        },
      ]
    : []),
  { name: 'AuthMainScreenStack', component: AuthMainScreenStack },
  { name: 'VirtualRoomStack', component: one('VirtualRoom') },
];
