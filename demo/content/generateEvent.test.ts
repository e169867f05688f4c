/*
 * Generates events of each size from a fixed seed and checks their lines: the schema, unique ids,
 * references that resolve, and change files that reach the same records by different routes.
 * `linesOf` makes the lines, and `apply` plays them onto a map, failing when a create meets a
 * known id or another operation an unknown one.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { schemaAt } from '../contract.ts';
import { changeFile, eventLines, type EventLine } from './generateEvent.ts';
import type { EventSize } from './sizes.ts';

const SIZES: EventSize[] = ['small', 'studio', 'big'];
const ID = /"([0-9a-f]{24})"/g;

const linesOf = (size: EventSize, release: number, previous = 0) => [
  ...eventLines({ seed: 5, size, release, previous }),
];

function apply(records: Map<string, string>, lines: EventLine[]) {
  for (const { _id, op, data } of lines) {
    assert.equal(op === 'create', !records.has(_id), `${op} of ${_id}`);
    if (op === 'remove') records.delete(_id);
    else records.set(_id, JSON.stringify(data));
  }
  return records;
}

for (const size of SIZES) {
  test(`a ${size} event is well-formed and refers only to what it holds`, () => {
    const lines = linesOf(size, 3);
    const check = schemaAt('configurator.yaml', 'components', 'schemas', 'ReleaseChangeLine');
    const known = new Set(lines.map(({ _id }) => _id));
    assert.equal(known.size, lines.length);
    for (const line of lines) {
      assert.ok(check(line), JSON.stringify(check.errors));
      // Without a previous release no line is a remove, so `data` is there. The event's id is set
      // aside because it need not be among the lines.
      const { event, ...data } = line.data!;
      // A field may hold JSON as text, with its quotes escaped; undoing that lets the pattern find
      // the ids inside it too.
      for (const [, id] of JSON.stringify(data).replaceAll('\\"', '"').matchAll(ID)) {
        assert.ok(known.has(id) || id === event, `${line.objectClass} ${line._id} names ${id}`);
      }
    }
  });

  test(`the change files of a ${size} event add up to its latest release`, () => {
    const stepwise = apply(new Map(), linesOf(size, 1));
    for (const release of [2, 3, 4]) apply(stepwise, linesOf(size, release, release - 1));
    // Going from 2 straight to 4 must bring along what changed in release 3.
    const atOnce = apply(apply(new Map(), linesOf(size, 2)), linesOf(size, 4, 2));
    const whole = apply(new Map(), linesOf(size, 4));
    // Strict equality of maps ignores their order, which may differ between the routes.
    assert.deepEqual(stepwise, whole);
    assert.deepEqual(atOnce, whole);
  });
}

test('updates add, change and remove', () => {
  for (const size of SIZES) {
    const operations = new Set(linesOf(size, 3, 1).map(({ op }) => op));
    assert.deepEqual([...operations].sort(), ['create', 'remove', 'update']);
  }
});

test('an event that has moved sends all its timeslots again', () => {
  const options = { seed: 5, size: 'small' as const, release: 3, previous: 3 };
  // The same release on both sides leaves nothing to send, so the lines below come from `moved`
  // alone.
  assert.equal(changeFile(options).length, 0);
  const classes = [...eventLines({ ...options, moved: true })].map(
    ({ objectClass }) => objectClass,
  );
  assert.deepEqual([...new Set(classes)], ['Timeslot']);
  assert.ok(classes.length > 100);
});
