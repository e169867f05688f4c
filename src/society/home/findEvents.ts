import { TILE_KIND } from '../../app/tiles';
import { holdsTyped, plainForm } from '../../app/texts/texts';
import { isSecret } from '../../app/texts/validation';
import { wordsIn } from '../../app/texts/plainText';
import type { SocietyGridEntry } from '../societyState';

/** Names are found anywhere, the description only by the beginning of a word. */
function matches({ name, subtitle, info }: SocietyGridEntry, typed: string): boolean {
  if ([name, subtitle].some((text) => holdsTyped(text, typed))) return true;
  const text = plainForm(wordsIn(info ?? ''));
  const at = text.indexOf(plainForm(typed.trim()));
  return at === 0 || (at > 0 && /\s/.test(text[at - 1]));
}

/**
 * The events that a member finds by `typed`. A hidden one shows once it is installed, or when its
 * key is typed to the letter; the key opens it, too.
 */
export function findEvents(
  tiles: SocietyGridEntry[],
  typed: string,
  installedIds: string[],
): SocietyGridEntry[] {
  return tiles.flatMap((tile) => {
    if (tile.kind !== TILE_KIND.EVENT) return [];
    const isMatch = matches(tile, typed);
    if (isMatch && installedIds.includes(tile.id ?? '')) return { ...tile, hidden: false };
    if (tile.hiddenKey && isSecret(typed, tile.hiddenKey)) {
      return { ...tile, hidden: false, available: true };
    }
    return isMatch && !tile.hidden ? tile : [];
  });
}
