import { act, render } from '@testing-library/react-native';
import { useEffect } from 'react';

import { WebPage } from './WebPage';

type Props = { onContentProcessDidTerminate: () => void };

let views = 0;
let end: () => void;

function MockView({ onContentProcessDidTerminate }: Props) {
  useEffect(() => {
    views += 1;
    end = onContentProcessDidTerminate;
  });
  return null;
}
jest.mock('react-native-webview', () => ({ WebView: MockView }));

test('a page that the system has ended comes back, but not for ever', async () => {
  await render(<WebPage html="<p>Programme</p>" title="Programme" />);
  expect(views).toBe(1);
  await act(() => end());
  expect(views).toBe(2);
  for (let times = 0; times < 5; times++) await act(() => end());
  expect(views).toBe(3);
});
