/*
 * Renders the real app with its persisted store against the demo server and walks through it as a
 * member would, from the list of events to a session's page. Every step waits for a text before
 * the next one presses anything, so the order of the steps is part of the test.
 */
import { runDemoServer } from '../app/testing/demoServer';

import '@shopify/flash-list/jestSetup';

import { configure, fireEvent, render, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';

import { connectFeatures } from './connectFeatures';
import { createStore } from './createStore';
import { MyApp } from './MyApp';

runDemoServer();
// Each screen's code may have to be compiled first.
configure({ asyncUtilTimeout: 60_000 });

/**
 * These stay real, so that requests and the polling of the `find` queries go on by themselves.
 * `Date` is not among them and is therefore faked.
 */
const ALL_BUT_DATE: FakeableAPI[] = [
  'setTimeout',
  'clearTimeout',
  'setInterval',
  'clearInterval',
  'setImmediate',
  'clearImmediate',
  'nextTick',
  'queueMicrotask',
  'performance',
];

// The programme begins with what is on now: at night that is little.
beforeAll(() => {
  // `setUTCHours` returns the timestamp itself: today at 10:00 UTC, whatever the machine's time
  // zone.
  const now = new Date().setUTCHours(10, 0);
  jest.useFakeTimers({ now, doNotFake: ALL_BUT_DATE });
});

const nothing = () => undefined;
/** The first of those that say so. */
const find = async (text: string | RegExp) => (await screen.findAllByText(text))[0]!;
/**
 * Waits until the text is there, so a press needs no separate wait before it.
 */
const press = async (text: string | RegExp) => fireEvent.press(await find(text));

test(`a member installs an event and looks around in it, on ${Platform.OS}`, async () => {
  const { store, persistor } = createStore();
  connectFeatures();
  await render(<MyApp {...{ store, persistor }} onMount={nothing} onRestored={nothing} />);
  await press('Tidal Wetlands Workshop');
  await press('Install');
  await find('Rubber boots');
  for (const [tab, content] of [
    ['People', 'Speakers'],
    ['Now', 'Happening now'],
    ['More', 'Floor plans'],
    ['Programme', /- Great Hall/],
  ] as const) {
    // Found by role, because the same word may also stand elsewhere as plain text.
    await fireEvent.press(await screen.findByRole('tab', { name: tab }));
    await find(content);
  }
  // "Programme" is the last tab of the loop, so its sessions are on the screen for this press.
  await press(/- Great Hall/);
  await find('About');
  await find(/^Topic/);
});
