// Prints the event's change file. The demo's dates follow today, so each build makes it anew.
import { changeFile } from '../../demo/content/generateEvent.ts';
import { createEvents, EVENT_IDS } from '../../demo/society/events.ts';
import { firstDayOf } from '../../demo/society/grid.ts';

const event = createEvents().find(({ id }) => id === EVENT_IDS.workshop);
const { seed, size, latest: release } = event;
process.stdout.write(
  changeFile({ seed, size, release, event, firstDay: firstDayOf(event, Date.now()) }),
);
