import { databaseCases, openSessions } from './databaseCases';

describe('object database', () => {
  test.each(Object.entries(databaseCases))('%s', async (name, { run, expected }) => {
    const database = await openSessions(name);
    const reopen = async () => {
      await database.close();
      return openSessions(name);
    };
    expect(await run(database, reopen)).toEqual(expected);
  });
});
