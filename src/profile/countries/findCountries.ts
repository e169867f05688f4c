import { holdsTyped } from '../../app/texts/texts';

type Searched = { name: string; localName: string; joinedAltSpellings?: string | null };

/** Those that match the text; all of them when none does. */
export function findCountries<Row extends Searched>(rows: Row[], text: string): Row[] {
  const found = rows.filter(({ name, localName, joinedAltSpellings }) =>
    [name, localName, joinedAltSpellings].some((one) => holdsTyped(one, text)),
  );
  return found.length ? found : rows;
}
