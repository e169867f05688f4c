/*
 * Checks with a mocked clock that a stored target can be taken once, and only while it is recent.
 */
import { storeLinked, takeLinked } from './linkedTargets';

const HOUR = 60 * 60 * 1000;

test('what a link named opens once, and not when its event opens only days later', async () => {
  const target = { isObject: false, key: 'speakers', type: 'page' };
  const now = Date.now();
  const clock = jest.spyOn(Date, 'now');
  const takeAfter = (hours: number) => {
    clock.mockReturnValue(now + hours * HOUR);
    return takeLinked('workshop');
  };
  await storeLinked('workshop', target);
  expect(await takeAfter(1)).toEqual(target);
  expect(await takeAfter(1)).toBeUndefined();
  // The clock still stands at one hour, so the take at 50 comes 49 hours after this.
  await storeLinked('workshop', target);
  expect(await takeAfter(50)).toBeUndefined();
  clock.mockRestore();
});
