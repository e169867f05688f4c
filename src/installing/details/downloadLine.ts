import type { UpdateInfo } from '../../content/eventConfigurationState';

const MB = 1024 * 1024;

/** The download is the first half of the whole run's percents. */
const DOWNLOAD_END = 50;

const short = (value: number) => String(Math.round(value * 10) / 10);

/** How much of the change file is here, such as "2 of 3.3MB (60%)"; nothing when its server doesn't tell. */
export function downloadLine(progress: number, size: UpdateInfo['size']): string {
  const fraction = progress / DOWNLOAD_END;
  const bytes = Number(size) || 0;
  if (fraction > 1 || !bytes) return '';
  const [unit, unitSize] = bytes >= MB ? ['MB', MB] : ['KB', 1024];
  const total = Number(short(bytes / unitSize));
  return `${short(total * fraction)} of ${short(total)}${unit} (${short(fraction * 100)}%)`;
}
