import { translate } from '../../app/texts/TranslationService';
import { DatabaseManager } from '../../content/DatabaseManager';
import { sortBy } from '../../platform/objectDatabase/sortBy';
import type { Classifier } from '../../content/schemas';

/** The classifiers of one type, to choose from. */
export type FilterSection = { title: string; typeId: string; data: Classifier[] };

/** The screen's own choices. Some events have a type of such a name only to show the choice. */
const OWN_TITLES = [
  'programmeFiltersSectionViewType',
  'programmeFiltersSectionProgrammeItems',
  'programmeFiltersSectionTimezone',
  'programmeFiltersSectionSearch',
] as const;

/** Types without classifiers have no section. */
export async function getFilterSections(
  typeIds: readonly (string | null)[],
): Promise<FilterSection[]> {
  const database = await DatabaseManager.getInstance('Type', 'Classifier');
  const ownTitles = OWN_TITLES.map((title) => translate(title));
  return [...new Set(typeIds)].flatMap((typeId) => {
    const type = database.object('Type', typeId);
    const title = type?.plural ?? '';
    if (!type || ownTitles.includes(title)) return [];
    const data = sortBy(database.objects('Classifier', { type: type.id }), 'name');
    return data.length ? [{ title, typeId: type.id, data }] : [];
  });
}
