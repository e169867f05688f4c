/*
 * Checks that a customer's folder becomes an event that the demo can play. The first test starts a
 * server with the event and follows its sessions through the grid and the change file; the second
 * expects a clear error for a badly written time. Both write the same file in one temporary
 * folder, so each must write its programme before reading it.
 */
import assert from 'node:assert/strict';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { after, it } from 'node:test';
import { startDemo } from '../server.ts';
import { EVENT_IDS } from './events.ts';
import { readOwnEvent } from './ownEvent.ts';

const folder = mkdtempSync(path.join(tmpdir(), 'event-'));
after(() => rmSync(folder, { recursive: true }));

const id = '5b22c0a57e00000000000001';
const settings = {
  singleEvent: { id, name: 'Moss Weekend' },
  properties: { color: { primary: '#7a1f5c' } },
};
const write = (sessions: object[]) =>
  writeFileSync(path.join(folder, 'programme.json'), JSON.stringify(sessions));

it('plays the event of a customer, with its sessions and colours', async (test) => {
  // The second session names neither room nor speaker, which covers the optional fields, and its
  // late start should put it under 'Evening' of day 2.
  write([
    { name: 'Mosses', day: 1, from: '09:30', to: '10:30', room: 'Shed', speakers: ['Ada Fern'] },
    { name: 'Bog', day: 2, from: '23:00', to: '23:30' },
  ]);
  const demo = await startDemo({ event: readOwnEvent(folder, settings) });
  test.after(() => demo.close());
  const ask = (place: string) => fetch(demo.url + place).then((response) => response.text());

  const grid = JSON.parse(await ask('/api/events/latest/grid')) as Record<string, string>[];
  assert.deepEqual(
    grid.filter(({ parent }) => parent === 'parent').map(({ name }) => name),
    ['Moss Weekend'],
  );
  // The new event takes the workshop's place, so the workshop must be gone from the grid.
  assert.ok(!grid.some((entry) => entry.id === EVENT_IDS.workshop));

  const lines = (await ask(`/api/data/releases/changes/${id}/3/0`)).trim().split('\n');
  const records = lines.map((line) => JSON.parse(line));
  // Records refer to each other by id, so speakers, rooms and parents are looked up here to
  // compare their names.
  const byId = new Map(records.map((record) => [record._id, record.data]));
  const [mosses, bog] = records
    .filter(({ objectClass, data }) => objectClass === 'Timeslot' && data.info !== undefined)
    .map(({ data }) => data);
  assert.equal(byId.get(mosses.roles[0].actor).name, 'Ada Fern');
  assert.equal(byId.get(mosses.locations[0]._id).name, 'Shed');
  assert.equal(byId.get(bog.parent).name, 'Evening');
  assert.equal(byId.get(byId.get(bog.parent).parent).name, 'Day 2');
  assert.ok(lines.some((line) => line.includes('#7a1f5c')));
});

it('says what is wrong in a programme', () => {
  // '9:30' lacks the leading zero that the pattern wants. The 0 in the expected path is the first
  // session.
  write([{ name: 'Mosses', day: 1, from: '9:30', to: '10:30' }]);
  assert.throws(() => readOwnEvent(folder, settings), /programme\.json: \/0\/from must match/);
});
