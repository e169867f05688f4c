/*
 * Drives the shared queue by hand: requests for a moment are collected rather than served, so each
 * test decides when a moment comes and how much time it has left.
 */
import { sharedMoment } from './sharedMoment';

const rest = (left: number): IdleDeadline => ({ didTimeout: false, timeRemaining: () => left });

function makeMoment() {
  const asked: ((rest?: IdleDeadline) => void)[] = [];
  const done: string[] = [];
  const wait = sharedMoment((run) => asked.push(run));
  const waitFor = (name: string) => wait(() => void done.push(name));
  return { asked, done, wait, waitFor };
}

it('asks once for all that waits, and goes on where the time was too short', () => {
  const { asked, done, waitFor } = makeMoment();
  waitFor('a');
  const callOff = waitFor('b');
  waitFor('c');
  waitFor('d');
  callOff();
  expect(asked).toHaveLength(1);
  // The time left is looked at after a task, so even 0 ms lets "a" run. The rest makes the queue
  // ask a second time.
  asked[0](rest(0));
  expect(done).toEqual(['a']);
  asked[1](rest(10));
  expect(done).toEqual(['a', 'c', 'd']);
  expect(asked).toHaveLength(2);
});

it('does the others although one fails', () => {
  const { asked, done, wait, waitFor } = makeMoment();
  wait(() => {
    throw new Error('no');
  });
  waitFor('a');
  // The error reaches the caller, but the next moment has been asked for by then, which is why a
  // second request exists.
  expect(() => asked[0]()).toThrow('no');
  asked[1]();
  expect(done).toEqual(['a']);
});
