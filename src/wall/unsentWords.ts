/*
 * Finds wall content that has not been sent, in two kinds: entries under way, and texts standing
 * in fields. Words that belong to both are found as an entry alone, and what is given back goes
 * into the store again.
 */
import { store } from '../app/store';
import type { UnsentKind } from '../app/unsent';
import { sendLeftEntries } from './sendToWall';
import {
  entrySent,
  fieldOf,
  getWallText,
  wallTextChanged,
  type WallEntry,
} from './wallDraftsState';

/** Posts and comments on their way to the wall. */
export const wallEntries: UnsentKind = {
  name: 'wall',
  async find() {
    const { entries } = store.getState().wallDrafts;
    const underWay = entries.filter(({ hasFailed }) => !hasFailed);
    return Object.fromEntries(underWay.map((entry) => [entry.unique, entry]));
  },
  send: () => store.dispatch(sendLeftEntries()),
  async giveBack(entries) {
    for (const entry of Object.values(entries) as WallEntry[]) store.dispatch(entrySent(entry));
  },
};

/** What stands in the wall's fields. */
export const wallDrafts: UnsentKind = {
  name: 'wallDrafts',
  async find() {
    const { texts, entries } = store.getState().wallDrafts;
    // A post 'Hi' under way in event e1 leaves texts at { e1: 'Hi' }, which is skipped here; typed
    // on to 'Hi you', the field counts as a draft.
    const isUnderWay = ([key, text]: [string, string]) =>
      entries.some((one) => !one.hasFailed && fieldOf(one) === key && one.message === text);
    return Object.fromEntries(Object.entries(texts).filter((field) => !isUnderWay(field)));
  },
  send: async () => undefined,
  async giveBack(texts) {
    // Words already standing in a field win over the ones given back.
    for (const [key, text] of Object.entries(texts) as [string, string][])
      if (!getWallText(store.getState(), key)) store.dispatch(wallTextChanged({ key, text }));
  },
};
