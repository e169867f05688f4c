import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { connectSampleStore } from '../../app/analytics/samples';
import { getAppColors } from '../../app/selectors';
import { store } from '../../app/store';
import { ThemeProvider } from '../../components/theme/ThemeProvider';
import { DatabaseManager } from '../../content/DatabaseManager';
import { setEventInfo } from '../../content/eventConfigurationState';
import { dialogQueue, type Alert } from '../../platform/dialogs/dialogQueue';
import { createTestStore } from '../../root/testing/createTestStore';
import { getCarouselsVisibility } from '../carouselVisibility';
import { IntroContainer } from './IntroContainer';

const event = { id: 'intro-event', name: 'Congress' };

const slide = (name: string) => ({ backgroundImageId: name, imageId: name, name, duration: 2 });
const question = { on: true, title: 'Once more?', text: 'Next time', confirm: 'Yes', cancel: 'No' };

let samples: [name: string, object: string | null, value: unknown][] = [];
let closed = 0;

beforeAll(async () => {
  await DatabaseManager.setEventId(event.id);
  const database = await DatabaseManager.getInstance();
  const page = { event: event.id, kind: 'Page' };
  const intro = {
    items: ['one', 'two', 'three'].map(slide),
    closeButton: true,
    nextPage: { name: 'sponsors' },
  };
  const sponsors = { items: [slide('sponsor')], auto: true, alertTwo: question };
  database.write(() => {
    for (const id of ['one', 'two', 'three', 'sponsor'])
      database.create('Image', { id, imageUrl: `http://pictures/${id}` });
    database.create('Page', { ...page, id: '1', name: 'intro', params: intro });
    database.create('Page', { ...page, id: '2', name: 'sponsors', params: sponsors });
  });
});

beforeEach(() => {
  const appStore = createTestStore();
  store.dispatch(setEventInfo(event));
  samples = [];
  closed = 0;
  connectSampleStore({
    getOwnerId: async () => event.id,
    save: async ({ name, object, arguments: given }) => {
      if (name !== 'page') samples.push([name, object, JSON.parse(given ?? '{}').value]);
    },
    getAll: async () => [],
    remove: async () => undefined,
  });
  jest.useFakeTimers();
  return render(
    <Provider store={appStore}>
      <ThemeProvider colors={getAppColors(appStore.getState())}>
        <IntroContainer onCloseModal={() => (closed += 1)} />
      </ThemeProvider>
    </Provider>,
  );
});

afterEach(() => jest.useRealTimers());

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('each slide counts once, also the last one, before the carousel follows', async () => {
  await pass(1);
  await pass(5990);
  expect(samples).toEqual([
    ['introImage', 'one', 2000],
    ['introImage', 'two', 2000],
  ]);
  await pass(20);
  expect(samples.slice(2)).toEqual([['introImage', 'three', 2000]]);
  expect(closed).toBe(0);
});

test('a carousel that the user has had enough of does not come back', async () => {
  await pass(500);
  await fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  expect(samples).toEqual([['introImage', 'one', expect.any(Number)]]);
  await pass(2100);
  expect(samples.slice(1)).toEqual([
    ['adsImage', 'sponsor', 2000],
    ['adsClose', 'sponsor', 2000],
  ]);
  expect(closed).toBe(1);
  // The event has taken the place of the slides by now.
  await screen.unmount();
  await pass(500);
  const [no] = (dialogQueue.first() as Alert).buttons;
  no?.onPress?.();
  expect(getCarouselsVisibility(store.getState())).toEqual({ sponsors: { hidden: true } });
});
