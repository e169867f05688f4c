/*
 * Holds the contents of the Info, Schedule and Resources tabs, built from titled parts with rows
 * beneath. Which sections belong to a tab is decided by `itemTabs`; here they are just drawn.
 * Audio and poster come in from outside, because the same values have already decided whether the
 * Resources tab exists. The Info tab spreads its work: text and first section come at once,
 * further sections in a deferred render, and representatives when their hook has them.
 */
import { useDeferredValue, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { GeneralList } from '../../components/lists/GeneralList';
import { SectionHeader } from '../../components/lists/SectionHeader';
import { UserListItem } from '../../components/people/UserListItem';
import { ListItem } from '../../components/rows/ListItem';
import { LargeText } from '../../components/text/texts';
import { getReadableColor } from '../../components/theme/colors';
import { spacing } from '../../components/theme/layout';
import { useTheme } from '../../components/theme/ThemeProvider';
import { AudioControls } from '../../components/viewers/AudioControls';
import type { DetailItem } from '../../content/queries/detailItem';
import type { ItemSection } from '../../content/queries/detailSections';
import { sortBy } from '../../platform/objectDatabase/sortBy';
import { InfoViewer } from './InfoViewer';
import { infoSectionsOf, linkSectionsOf, type ScheduleEntry } from './itemTabs';
import type { useSessionAudio } from './useSessionAudio';
import { openPoster, type ItemPoster } from './useItemPoster';
import { useRepresentatives } from './useRepresentatives';

/**
 * A null, missing or empty title leaves out the heading and keeps the children.
 */
export const TitledPart = ({ title, children }: { title?: string | null; children: ReactNode }) => (
  <View>
    {!!title && <SectionHeader title={title} />}
    {children}
  </View>
);

export function InfoTab({ item }: { item: DetailItem }) {
  // Handed to the viewer as a callback, so the sample is added when the viewer reports that the
  // text was opened in full, not when the tab is drawn. The result is not awaited.
  const addSample = () =>
    void AnalyticsService.addSample(
      'page',
      item.id,
      { value: 'webpage' },
      { objectName: item.name ?? '', objectKind: item.kind ?? '' },
    );
  const sections = infoSectionsOf(item);
  // The text and the first section fill most screens; the others may come a moment later.
  const shown = useDeferredValue(sections.length, 1);
  // With four sections, the first render draws one and the deferred one draws four.
  // Representatives stand above the sections and push them down when they arrive.
  return (
    <>
      {!!item.infoObj?.text && (
        <InfoViewer info={item.infoObj} onReadAllInfo={addSample} style={styles.text} />
      )}
      <Representatives item={item} />
      {sections.slice(0, shown).map((section, index) => (
        <TitledPart key={index} title={section.title}>
          <SectionRows section={section} />
        </TitledPart>
      ))}
    </>
  );
}

/** Comes once the backend has answered; what stands below is not read yet by then. */
function Representatives({ item }: { item: DetailItem }) {
  const people = useRepresentatives(item);
  // No heading appears over an empty list, neither before the answer nor when there is nobody to
  // show.
  if (!people.length) return null;
  return (
    <TitledPart title={translate('institutionRepresentativesTitle')}>
      {people.map((person) => (
        <UserListItem key={person.id} item={person} />
      ))}
    </TitledPart>
  );
}

export function SectionRows({ section: { type, items } }: { section: ItemSection }) {
  // Classifiers become chips that wrap over several lines; other types become full rows in the
  // order the section already has.
  if (type !== 'Classifier') return items.map((item) => <ListItem key={item.id} item={item} />);
  return (
    <View style={styles.chips}>
      {sortBy(items, 'orderingName', 'name').map((item) => (
        <ListItem key={item.id} withChips item={item} />
      ))}
    </View>
  );
}

/**
 * `shown` applies to each list separately: with 10, lists of 25 and 4 sessions show 10 and 4 rows,
 * because slicing past the end is harmless.
 */
type ScheduleTabProps = { entries: ScheduleEntry[]; shown: number };

/** As many rows of each list as were scrolled to. */
export const ScheduleTab = ({ entries, shown }: ScheduleTabProps) =>
  entries.map(({ title, items }, index) => (
    <TitledPart key={index} title={title}>
      <GeneralList simpleList items={items.slice(0, shown)} />
    </TitledPart>
  ));

type ResourcesTabProps = {
  item: DetailItem;
  /**
   * Derived from the hook itself, so the type follows whatever the hook returns.
   */
  audio: ReturnType<typeof useSessionAudio>;
  poster: ItemPoster;
};

export function ResourcesTab({ item, audio, poster }: ResourcesTabProps) {
  const { primary } = useTheme().colors;
  // Until the pages have been counted the file passes for a single page and is titled as a poster;
  // a count of 2 or more changes the title to slides.
  const { pageCount = 1 } = poster;
  // Links, audio and poster appear independently. A poster without a name uses the general word
  // for one as its text, while tapping still hands the original poster to the viewer.
  return (
    <View>
      {linkSectionsOf(item).map(({ title, items }, index) => (
        <TitledPart key={index} title={title}>
          <GeneralList simpleList items={items} />
        </TitledPart>
      ))}
      {!!audio.url && (
        <TitledPart title={translate('sessionAudioDescription')}>
          <View style={styles.audio}>
            <AudioControls uri={audio.url} duration={audio.duration} id={item.id} />
          </View>
        </TitledPart>
      )}
      {!!poster.url && (
        <TitledPart title={translate(pageCount > 1 ? 'pdfSlides' : 'pdfPoster')}>
          <Touchable onPress={() => openPoster(poster, item.id)} style={styles.poster}>
            <Icon name="picture-as-pdf" />
            <LargeText
              text={poster.name || translate('pdfPoster')}
              style={[styles.posterName, { color: getReadableColor(primary) }]}
            />
          </Touchable>
        </TitledPart>
      )}
    </View>
  );
}

/**
 * The name takes the width that the icon leaves, and a minimum of 0 lets a long one shrink within
 * the row.
 */
const styles = StyleSheet.create({
  text: { paddingHorizontal: spacing.l, paddingTop: spacing.l },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s, paddingHorizontal: spacing.l },
  audio: { paddingHorizontal: spacing.l },
  poster: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.l,
    minHeight: 56,
    paddingHorizontal: spacing.l,
  },
  posterName: { flex: 1, minWidth: 0 },
});
