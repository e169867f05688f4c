/*
 * Provides the contents of the info, resources and contact tabs of a booth. Each component takes
 * the whole exhibitor and picks its own part from it, leaving out headings and blocks that have
 * nothing to show. They do not decide whether their tab exists; that is up to the caller, for
 * which classifierSectionsOf is exported as well.
 */
import { StyleSheet, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { getVideoDetailsFromUrl } from '../../app/texts/videos';
import { SectionHeader } from '../../components/lists/SectionHeader';
import { LinkResourceItem } from '../../components/rows/linkRows';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { VideoPlayer } from '../../components/viewers/VideoPlayer';
import type { DetailItem } from '../../content/queries/detailItem';
import { ContactLinks } from '../item/ContactLinks';
import { InfoViewer } from '../item/InfoViewer';
import { hasContactFields, linkSectionsOf } from '../item/itemTabs';
import { SectionRows, TitledPart } from '../item/tabContents';
import { BusinessCardForm } from './BusinessCardForm';

type TabProps = { exhibitor: DetailItem };

/**
 * Sections without items are dropped, so no title stands above an empty list. An exhibitor without
 * sections gives an empty array, which callers can measure and map without a check.
 */
export const classifierSectionsOf = ({ sections = [] }: DetailItem) =>
  sections.filter(({ type, items }) => type === 'Classifier' && items.length > 0);

export function ExhibitorBoothInfo({ exhibitor }: TabProps) {
  // The player depends on the source found in the address, not on the address itself, so one that
  // yields no source leaves only the text and the sections.
  const { source, type } = getVideoDetailsFromUrl(exhibitor.params?.videoUrl);
  return (
    <View>
      {!!source && <VideoPlayer src={source} type={type} />}
      <View style={styles.text}>
        <InfoViewer info={exhibitor.infoObj} />
      </View>
      {classifierSectionsOf(exhibitor).map((section, index) => (
        <TitledPart key={index} title={section.title}>
          <SectionRows section={section} />
        </TitledPart>
      ))}
    </View>
  );
}

/**
 * Returns a bare array of blocks, so the surrounding tab provides the layout. The index serves as
 * key because a section's title can be missing.
 */
export const ExhibitorBoothResources = ({ exhibitor }: TabProps) =>
  linkSectionsOf(exhibitor).map(({ title, items }, index) => (
    <View key={index} style={styles.block}>
      {!!title && <SectionHeader title={title} />}
      {items.map((item) => (
        <LinkResourceItem key={item.id} item={item} />
      ))}
    </View>
  ));

/**
 * The card form is shown unless the caller passes false. The booth passes its own decision, which
 * includes the sign-in state.
 */
type ContactProps = TabProps & { showBusinessCard?: boolean };

/** How to reach an exhibitor, or anybody else with contact details. */
export function ExhibitorBoothContact({ exhibitor, showBusinessCard = true }: ContactProps) {
  return (
    <View style={styles.contact}>
      {hasContactFields(exhibitor) && (
        <View>
          <SectionHeader title={translate('institutionBoothContactSectionTitle')} />
          <View style={styles.links}>
            <ContactLinks params={exhibitor.params} />
          </View>
        </View>
      )}
      {showBusinessCard && <BusinessCardForm exhibitor={exhibitor} />}
    </View>
  );
}

const styles = StyleSheet.create({
  text: { paddingHorizontal: spacing.l, paddingTop: spacing.l },
  block: { borderBottomWidth: 1, borderBottomColor: Palette.LIGHTGRAY3 },
  contact: { gap: spacing.l },
  links: { paddingHorizontal: spacing.l },
});
