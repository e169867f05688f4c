/*
 * Checks that rows which cannot be used do not keep readEventConfiguration from reading the rows
 * after them.
 */
import { openDatabase } from '../platform/objectDatabase/objectDatabase';
import { readEventConfiguration } from './readEventConfiguration';
import { EVENT_SCHEMAS } from './schemas';

const event = { id: 'e1' };

test('an event opens with what can be read of its configuration', async () => {
  const database = await openDatabase('configuration', EVENT_SCHEMAS);
  const section = (all: object) => JSON.stringify({ e1: all });
  // Of these only locale stays: null and the empty text are dropped as empty, and 7 because it is
  // not a string.
  const formats = { timeFormat: null, shortDateFormat: '', locale: 'de', pickerDateFormat: 7 };
  // The first value is broken JSON and the second parses to null, so neither gives a section. The
  // other two fill settings and strings.
  const values = [
    '{"e1":',
    'null',
    section({ argument: { all: { offsetTimezone: '60' } } }),
    section({ string: { all: { note: { default: 'Notiz' }, datetime: { default: formats } } } }),
  ];
  database.write(() =>
    values.forEach((value, index) => {
      const id = `c${index}`;
      database.create('Configuration', { id, name: id, event: event.id, value });
    }),
  );
  const { settings, colors, strings } = readEventConfiguration(database, event);
  expect({ settings, colors, strings }).toEqual({
    settings: { offsetTimezone: 60 },
    colors: {},
    strings: { note: { default: 'Notiz' }, datetime: { default: { locale: 'de' } } },
  });
});
