/*
 * Checks when useApiRequest sends something: at once for a given config, again when the content
 * changes, and on demand when it is lazy. The demo server's list of requests is the evidence.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { act, renderHook, waitFor } from '@testing-library/react-native';

import { createTestStore } from '../../root/testing/createTestStore';
import { useApiRequest } from './useApiRequest';

runDemoServer();

/**
 * Cuts each path down to the part from pollSets/ on and drops requests to anything else.
 */
const asked = async () =>
  (await demo.requests()).flatMap(({ path }) => /pollSets\/.*/.exec(path)?.[0] ?? []);

test('loads by itself what it is given, once for each content', async () => {
  createTestStore();
  const { result, rerender } = await renderHook(
    // Each time another object.
    ({ name }: { name: string }) => useApiRequest({ url: `pollSets/${name}` }),
    { initialProps: { name: 'first' } },
  );
  expect(result.current[0].loading).toBe(true);
  await waitFor(() => expect(result.current[0].loading).toBe(false));
  // A new object with the same content must not load again, which is why 'pollSets/first' appears
  // once below.
  await rerender({ name: 'first' });
  await rerender({ name: 'second' });
  await waitFor(async () => expect(await asked()).toEqual(['pollSets/first', 'pollSets/second']));

  const waits = await renderHook(() => useApiRequest({ url: 'pollSets/third' }, { lazy: true }));
  expect(waits.result.current[0].loading).toBe(false);
  // Called without a config, it falls back to the one given to the hook.
  await act(() => waits.result.current[1]());
  expect(await asked()).toEqual(['pollSets/first', 'pollSets/second', 'pollSets/third']);
});
