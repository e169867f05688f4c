/*
 * Checks which sources `drawableSource` lets through and which it answers with undefined.
 */
import { drawableSource } from './imageSource';

test('bare file names draw nothing; remote, picked and shipped pictures do', () => {
  expect(drawableSource({ uri: 'content.jpg' })).toBeUndefined();
  expect(drawableSource({ uri: '' })).toBeUndefined();
  expect(drawableSource(null)).toBeUndefined();
  for (const uri of [
    'https://x.org/a.png',
    'file:///a.png',
    'data:image/png;base64,AA',
    'blob:x/1',
  ])
    expect(drawableSource(uri)).toEqual({ uri });
  // A number has no `uri` to test, so it comes back unchanged.
  expect(drawableSource(7)).toBe(7);
});
