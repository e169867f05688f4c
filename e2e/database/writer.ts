import { openSessions } from '../../src/platform/objectDatabase/databaseCases';

const SHARED = 30;
/** So many that they are stored as pages. */
const MANY = 900;
const ROWS = 3;
const open = () => openSessions('written');

export interface State {
  /** The last write that the file holds. */
  last: number;
  /** What it holds of a write only in part. */
  broken: string[];
}

/** Checks that the file shows one moment between two writes. */
export async function readState(): Promise<State> {
  const database = await open();
  const last = database.object('Session', 'shared0')?.ordering ?? 0;
  const broken: string[] = [];
  const expect = (is: boolean, what: string) => void (is || broken.push(what));
  const shared = database.objects('Session', { ordering: last }).length;
  expect(shared === (last ? SHARED : 0), `${shared} sessions of write ${last}`);
  const many = database.objects('Place', { name: String(last - (last % 7)) }).length;
  expect(many === (last < 7 ? 0 : MANY), `${many} places of write ${last}`);
  const rows = database.objects('RolesOf').length;
  expect(rows === last * ROWS, `${rows} rows after write ${last}`);
  await database.close();
  return { last, broken };
}

/** Each write changes sessions, every seventh all places, and each adds rows. */
export async function writeOn(report: (saved: number) => void): Promise<void> {
  const database = await open();
  for (let write = (database.object('Session', 'shared0')?.ordering ?? 0) + 1; ; write++) {
    database.write(() => {
      for (let index = 0; index < SHARED; index++)
        database.create('Session', { id: `shared${index}`, name: 'Shared', ordering: write });
      for (let index = 0; write % 7 === 0 && index < MANY; index++)
        database.create('Place', { id: `place${index}`, name: String(write) });
      for (let row = 0; row < ROWS; row++)
        database.create('RolesOf', { objectId: `write${write}`, actorId: `actor${row}` });
    });
    if (write % 3) await new Promise((resolve) => setTimeout(resolve, write % 5));
    else await database.saved().then(() => report(write));
  }
}
