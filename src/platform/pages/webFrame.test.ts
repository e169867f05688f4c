/*
 * Checks which addresses keep their own origin in the sandbox, and where the bridge is put into a
 * document.
 */
import { frameDocument, frameRights } from './webFrame';

const app = 'https://app.example.org/event/12';

test('only pages of another origin keep theirs', () => {
  const keeps = (uri?: string) => frameRights(uri, app).includes('allow-same-origin');
  expect(keeps('https://video.example.com/1')).toBe(true);
  expect(keeps(undefined)).toBe(false);
  expect(keeps('https://app.example.org/files/upload.html')).toBe(false);
  // Resolved against `app`, so it has the app's origin.
  expect(keeps('/files/upload.html')).toBe(false);
  // A `blob:` address has the origin of the address inside it.
  expect(keeps('blob:https://app.example.org/1b2c')).toBe(false);
});

test("the bridge stands before the document's own scripts and keeps its type", () => {
  const text = frameDocument('<!doctype html><html><head><script>own()</script></head></html>');
  expect(text).toMatch(/^<!doctype html>/);
  expect(text.indexOf('ReactNativeWebView')).toBeLessThan(text.indexOf('own()'));
});
