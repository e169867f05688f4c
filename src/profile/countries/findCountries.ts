type Searched = { name: string; localName: string; joinedAltSpellings?: string | null };

/** Those that match the text; all of them when none does. */
export function findCountries<Row extends Searched>(rows: Row[], text: string): Row[] {
  const wanted = text.trim().toLowerCase();
  const found = rows.filter(({ name, localName, joinedAltSpellings }) =>
    [name, localName, joinedAltSpellings].some((one) => one?.toLowerCase().includes(wanted)),
  );
  return found.length ? found : rows;
}
