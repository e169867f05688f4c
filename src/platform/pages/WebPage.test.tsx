/*
 * Checks when WebPage replaces its web view. The mock counts its mounts in `views` and leaves the
 * props of its latest render in `view`, so a test can call the handlers as the native side would.
 */
import { act, render } from '@testing-library/react-native';
import * as Network from 'expo-network';
import { useEffect } from 'react';

import { WebPage } from './WebPage';

const { setNetworkState } = Network as unknown as {
  setNetworkState(state: { isConnected: boolean }): void;
};

type Props = {
  onContentProcessDidTerminate(): void;
  onError(event: { nativeEvent: { description: string } }): void;
};

let views = 0;
let view: Props;

function MockView(props: Props) {
  useEffect(() => {
    view = props;
  });
  useEffect(() => {
    views += 1;
  }, []);
  return null;
}
// Jest moves this call above the imports, and its factory may use an outer function only because
// the name begins with "mock", in whatever case.
jest.mock('react-native-webview', () => ({ WebView: MockView }));

beforeEach(() => {
  views = 0;
});

test('a page that the system has ended comes back, but not for ever', async () => {
  await render(<WebPage html="<p>Programme</p>" title="Programme" />);
  expect(views).toBe(1);
  await act(() => view.onContentProcessDidTerminate());
  expect(views).toBe(2);
  // Six endings in all bring just two new views: 1 + 2 = 3.
  for (let times = 0; times < 5; times++) await act(() => view.onContentProcessDidTerminate());
  expect(views).toBe(3);
});

test('a page that was opened without a network comes when the network is back', async () => {
  setNetworkState({ isConnected: false });
  await render(<WebPage uri="https://orvane.org/film" title="Video" />);
  await act(async () => view.onError({ nativeEvent: { description: 'offline' } }));
  // The error alone mounts nothing new.
  expect(views).toBe(1);
  await act(async () => setNetworkState({ isConnected: true }));
  expect(views).toBe(2);
});
