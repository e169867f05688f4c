/*
 * Turns the classifier ids of an object into icons to draw and one colour. The hook passes the ids
 * to findTags through useContent, which gives NOTHING while there is no database or no list.
 * findTags looks the classifiers up, sorts them, and asks iconOf and colorOf about each.
 */
import { sortBy } from '../../platform/objectDatabase/sortBy';
import type { EventDatabase } from '../../content/schemas';
import type { ClassifierIcon } from '../images/TagIcon';
import type { ContentItem } from './contentItem';
import { useContent } from './useContent';

type Look = Pick<ContentItem, 'icon' | 'color' | 'params'>;

const MATERIAL = 'material::';

/** Nothing when the classifier has no icon. */
export function iconOf({ icon, params }: Look): ClassifierIcon | undefined {
  // The classifier's own icon wins over the configured one; its nulls become undefined to fit
  // ClassifierIcon.
  if (icon?.type) {
    const { type, imageId, materialName } = icon;
    return { type, imageId: imageId ?? undefined, materialName: materialName ?? undefined };
  }
  const configured = params?.icon;
  if (!configured) return undefined;
  // 'material::home' splits into ['', 'home'], and that whole array is the materialName.
  return configured.includes(MATERIAL)
    ? { type: 'material', materialName: configured.split(MATERIAL) }
    : { type: 'custom', imageId: configured };
}

export const colorOf = ({ color, params }: Look) => color || params?.color || '';

type Tags = { icons: ClassifierIcon[]; color: string };

/**
 * One constant object, since useContent has it among its memo dependencies: a new one at each
 * drawing would read again.
 */
const NOTHING: Tags = { icons: [], color: '' };

function findTags(
  database: EventDatabase,
  tags: NonNullable<ContentItem['classifications']>,
): Tags {
  if (!tags.length) return NOTHING;
  // Ids that are empty or not found become [], which flatMap drops.
  const found = tags.flatMap(({ _id }) => (_id && database.object('Classifier', _id)) || []);
  const classifiers = sortBy(found, 'orderingName', 'name');
  const icons = classifiers.flatMap((classifier) => {
    const icon = iconOf(classifier);
    const { name, orderingName } = classifier;
    const color = colorOf(classifier);
    return icon
      ? { ...icon, color, name: name ?? undefined, orderingName: orderingName ?? undefined }
      : [];
  });
  // Taken in sorted order, also from classifiers without an icon: '' and then 'red' gives 'red'.
  return { icons, color: classifiers.map(colorOf).find(Boolean) ?? '' };
}

/** The icons of an object's classifiers, and the colour of the first that has one. */
export const useClassifierIcons = (item?: Pick<ContentItem, 'classifications'> | null): Tags =>
  useContent(findTags, item?.classifications, NOTHING, 'Classifier');
