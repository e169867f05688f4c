import { getReleaseInformation } from './releaseInformation';

const INTERVAL = 300_000;

let newReleaseInterval: ReturnType<typeof setInterval> | undefined;

export function removeNewReleaseInterval(): void {
  clearInterval(newReleaseInterval);
  newReleaseInterval = undefined;
}

/** Polling: keeps the release information of the event opened last up to date. */
export function checkForNewReleaseInterval(eventId: string): void {
  removeNewReleaseInterval();
  newReleaseInterval = setInterval(() => void getReleaseInformation({ eventId }), INTERVAL);
}
