/*
 * Joins the accent-free forms of a name and its two sub names, leaving out those that folding does
 * not change.
 */
import { foldAccents } from '../../platform/objectDatabase/foldAccents';

type Named = { name?: unknown; subNameList?: unknown; subNameDetail?: unknown };

const foldedIfChanged = (text: unknown) => {
  if (typeof text !== 'string') return undefined;
  const folded = foldAccents(text);
  return folded === text ? undefined : folded;
};

/** What a search without accents needs beside the names themselves. */
export function searchableText({ name, subNameList, subNameDetail }: Named): string {
  const further = [subNameList, subNameDetail].map(foldedIfChanged);
  // The name keeps its place even when empty, so a lone sub name follows a space.
  return [foldedIfChanged(name) ?? '', ...further.filter((text) => text !== undefined)].join(' ');
}
