/*
 * Finds a session's title by building its event's programme again from the seed and reading the
 * slot there.
 */
import { createContext } from '../../content/context.ts';
import { programmeSources } from '../../content/programme.ts';
import { PLANS } from '../../content/sizes.ts';
import type { LiveObject } from '../../society/virtualSessions.ts';

export function titleOf({ event, slot, contentId }: LiveObject): string {
  const plan = PLANS[event.size];
  const context = createContext({ seed: event.seed, plan, event, firstDay: 0, release: 1 });
  // The characters from the thirteenth on are the slot's index in hexadecimal: `1f` there means
  // 31.
  const index = Number.parseInt(contentId.slice(12), 16);
  const slots = programmeSources(context).find(({ thing }) => thing === 'slot');
  return String(slots?.data(index).name ?? slot.kind);
}
