/*
 * Serves the releases of events as change files, and the pictures that go with them. A device asks
 * for the latest number first, then for the changes since the one it has installed. Plain and
 * studio releases use the same two handler makers, told apart by a flag. Finished files are kept
 * in memory by fileOf.
 */
import { json, problem, type Answer, type Asked, type Handler } from '../answer.ts';
import { changeFile } from '../content/generateEvent.ts';
import { drawPicture } from '../pictures/drawPicture.ts';
import type { DemoState } from '../state.ts';
import { changesOf, dayOf, type DemoEvent } from '../society/events.ts';
import { firstDayOf } from '../society/grid.ts';

const files = new Map<string, Buffer>();

/** Made at the first request, then kept for the life of the process. */
function fileOf(event: DemoEvent, today: number, installed: number, server: string): Buffer {
  const firstDay = firstDayOf(event, today);
  // Holds what can alter the file: another installed release, server address or first day gives a
  // file of its own. Once the first day moves with today, the file is made anew.
  const key = [event.id, event.seed, event.latest, installed, firstDay.getTime(), server].join();
  const { seed, size, latest, sessions } = event;
  const release = changesOf(latest);
  const previous = changesOf(installed);
  // Tells changeFile whether the two releases belong to different days, in which case dates may
  // differ as well.
  const moved = dayOf(latest) !== dayOf(installed);
  const made =
    files.get(key) ??
    changeFile({ seed, size, release, previous, event, firstDay, moved, sessions, server });
  files.set(key, made);
  return made;
}

const isStudio = (event: DemoEvent) => event.entry.hasStudioReleases === true;

function findEvent({ path }: Asked, { events }: DemoState, studio: boolean) {
  // The kind must match exactly: a studio event is not found through the plain requests, nor a
  // plain one through the studio requests.
  return events.find((event) => event.id === path.eventId && isStudio(event) === studio);
}

const latest =
  (studio: boolean): Handler =>
  (asked, state) => {
    const event = findEvent(asked, state, studio);
    return event ? json({ rev: event.latest }) : problem(404, 'No release of this event');
  };

const changes =
  (studio: boolean): Handler =>
  (asked, state): Answer => {
    const event = findEvent(asked, state, studio);
    const installed = Number(asked.path.installed);
    // With release 3 as the latest, a device that has 3 gets 404, because there is nothing newer
    // to send; one that has 2 goes on.
    if (!event || installed >= event.latest) return problem(404, 'No such change file');
    if (asked.path.latest && Number(asked.path.latest) > event.latest)
      return problem(404, 'No such release');
    // Comes before fileOf, so nothing is made or kept while the event is not ready. A 202 tells
    // the device to ask again.
    if (!event.ready) return json({ message: 'The file is being made' }, 202);
    const bytes = fileOf(event, state.today, installed, asked.server);
    return { status: 200, content: { type: 'text/plain; charset=utf-8', bytes } };
  };

/**
 * Probing and downloading share a handler, so a probe already makes the file and the download
 * after it finds it kept.
 */
export const releaseAnswers: Record<string, Handler> = {
  getReleaseInformation: latest(false),
  probeChangeFile: changes(false),
  downloadData: changes(false),
  getStudioReleaseInformation: latest(true),
  probeStudioChangeFile: changes(true),
  downloadStudioData: changes(true),
  constructImageUrl: ({ path }) => {
    const bytes = drawPicture(path.file);
    if (!bytes) return problem(404, 'No such picture');
    const headers = { 'cache-control': 'public, max-age=86400' };
    return { status: 200, content: { type: 'image/png', bytes }, headers };
  },
};
