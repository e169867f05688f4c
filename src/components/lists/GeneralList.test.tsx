/*
 * Renders GeneralList with a real store and theme and compares the texts on screen, in order, with
 * what is expected. The helpers build sessions, mount the list and drop texts that do not matter
 * to a test. Covered are start times shown once per run of neighbours, the titles of the
 * groupings, the closing of a changed group, and grouping by classifiers read from the database.
 */
import '@shopify/flash-list/jestSetup';

import { render, screen, userEvent } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { DatabaseManager } from '../../content/DatabaseManager';
import { createTestStore } from '../../root/testing/createTestStore';
import type { ContentItem } from '../rows/contentItem';
import { ThemeProvider } from '../theme/ThemeProvider';
import { GeneralList, type GeneralListProps } from './GeneralList';

const EVENT = 'lists-event';

/** Without an event times are those of the machine. */
const at = (time: string) => new Date(`2027-${time}`).toISOString();

/**
 * The end is 23:00 on the day of the start: "03-04T09:00" gives "03-04T23:00". Fields in more come
 * last and win, so a test can replace the id or set start to null.
 */
const session = (name: string, start = '03-04T09:00', more?: ContentItem): ContentItem => ({
  id: name,
  kind: 'Timeslot',
  name,
  start: at(start),
  end: at(`${start.slice(0, 5)}T23:00`),
  ...more,
});

const store = createTestStore();

/**
 * Building the same tree around the same store lets rerender update the mounted list instead of
 * starting a new one, which the test of opened groups depends on.
 */
const list = (props: GeneralListProps) => (
  <Provider store={store}>
    <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
      <GeneralList {...props} />
    </ThemeProvider>
  </Provider>
);
const show = (props: GeneralListProps) => render(list(props));

/** Every text that the list draws, from top to bottom. */
const texts = () => screen.getAllByText(/./).map(({ children }) => children.join(''));
const without = (hidden: RegExp) => texts().filter((text) => !hidden.test(text));

/**
 * Matches texts made wholly of non-ASCII characters, such as icon glyphs, and lengths such as
 * "14:00h". The title "-" is ASCII and stays.
 */
const ICON_OR_LENGTH = /^\P{ASCII}+$|^\d+:\d\dh$/u;

it('shows the time of neighbours that start together once', async () => {
  // D starts at 09:00 like A and B but follows C, so its time is shown again: the comparison is
  // with the row before, and nothing is sorted.
  const items = [session('A'), session('B'), session('C', '03-04T10:30'), session('D')];
  await show({ items, listItemProps: { day: '2027-03-04' }, simpleList: true });
  expect(without(ICON_OR_LENGTH)).toEqual(['09:00', 'A', 'B', '10:30', 'C', '09:00', 'D']);
});

it.each([
  ['day', ['-', '31 MAR', '1 APR']],
  ['initial', ['-', 'E', 'O', 'Z']],
  ['initialOrdering', ['A', 'E', 'V']],
])('groups by %s', async (groupBy, titles) => {
  // The April sessions come first, yet 31 MAR must precede 1 APR. É counts as E and Ø as O.
  // Sessions without an orderingName fall back to their name, which gives the E in the third case.
  // The nameless one without a start lands under "-" for day and initial, but under A by its
  // orderingName "alpha".
  const items = [
    session('Zebra', '04-01T09:00', { orderingName: 'van der Zebra' }),
    session('Østerby', '04-01T09:00', { orderingName: 'vest' }),
    session('École', '03-31T09:00'),
    session('East', '03-31T10:00'),
    session('', '03-31T10:00', { id: 'nameless', orderingName: 'alpha', start: null }),
  ];
  // Groups are closed at first, so the titles are the only texts left.
  await show({ items, groupBy });
  expect(without(ICON_OR_LENGTH)).toEqual(titles);
});

it('opens a group, and closes it when a search has changed it', async () => {
  const items = [session('East'), session('École'), session('Zebra')];
  const { rerender } = await show({ items, groupBy: 'initial' });
  await userEvent.press(screen.getByText('E'));
  expect(screen.getByText('École')).toBeOnTheScreen();
  // Leaving out East changes the content of group E, so École must be hidden again although its
  // group had been opened.
  await rerender(list({ items: items.slice(1), groupBy: 'initial' }));
  expect(without(ICON_OR_LENGTH)).toEqual(['E', 'Z']);
});

it('groups by the first classifier of a type, in the order of the classifiers', async () => {
  await DatabaseManager.setEventId(EVENT);
  const database = await DatabaseManager.getInstance();
  // Written in the order b, a, c, while orderingName sorts them a, b, c; the expected order can
  // therefore not come from insertion.
  const classifiers = { b: 'Birds', a: 'Boats', c: 'Cranes' };
  database.write(() =>
    Object.entries(classifiers).forEach(([id, name]) =>
      database.create('Classifier', { id, name, event: EVENT, orderingName: id, type: 'topic' }),
    ),
  );
  const of = (...ids: string[]) => ({ classifications: ids.map((_id) => ({ _id })) });
  // Session 2 carries c, b and a and belongs under Boats, since a sorts first. Session 3 refers to
  // an unknown id and goes under "-". Birds is the first classifier of no session and so gets no
  // heading.
  const items = [
    session('1', undefined, of('c')),
    session('2', undefined, of('c', 'b', 'a')),
    session('3', undefined, of('x')),
    session('4', undefined, of('c')),
  ];
  const listItemProps = { day: '2027-03-04' };
  await show({ items, groupBy: 'classifier', groupListByClassifierTypeId: 'topic', listItemProps });
  expect(without(/^\P{ASCII}+$|:/u)).toEqual(['-', '3', 'Boats', '2', 'Cranes', '1', '4']);
});
