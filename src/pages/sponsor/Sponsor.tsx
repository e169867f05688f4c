/*
 * Loads the sponsor of a page once and shows its pictures, heading, information, note and links in
 * one scrolling column. The loaded value has three states: undefined while loading, when only the
 * background shows, null when there is nothing to show, and the item itself. Information and Note
 * are components of their own, each with its own hooks, and are mounted only once the sponsor is
 * there.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { ErrorService } from '../../app/ErrorService';
import { translate } from '../../app/texts/TranslationService';
import { DetailSection } from '../../components/cards/DetailSection';
import { HTMLWrapper as HTML } from '../../components/html/HtmlWrapper';
import { ImageCarousel } from '../../components/images/ImageCarousel';
import { LinkWithIcon } from '../../components/links/LinkWithIcon';
import { Container } from '../../components/screen/Container';
import { EmptyView } from '../../components/screen/EmptyView';
import { COLUMN_WIDTH, readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { useHasAccess } from '../../components/useHasAccess';
import {
  makeSponsorItem,
  type DetailItem,
  type SponsorItem,
} from '../../content/queries/detailItem';
import { lockOfTab } from '../../content/queries/detailTabs';
import type { Page } from '../../content/schemas';
import { NotesPreview } from '../../personal/noteEditor/NotesPreview';
import { useItemNote } from '../../personal/noteEditor/useItemNote';
import { SponsorHeading } from './SponsorHeading';

/** null: the event no longer has it. */
function useSponsor(page: Page): SponsorItem | null | undefined {
  // No initial value: undefined has to stay different from null, or the message that the item is
  // gone would appear during loading.
  const [sponsor, setSponsor] = useState<SponsorItem | null>();
  useEffect(() => {
    makeSponsorItem(page).then(setSponsor, (error) => {
      ErrorService.handleDBError({ error, context: 'load sponsor item' });
      // After a failure the page shows the same message as for a missing sponsor, instead of
      // staying blank.
      setSponsor(null);
    });
    // eslint-disable-next-line react-hooks/exhaustive-deps -- a page is read once in its life
  }, []);
  return sponsor;
}

/** The event's sponsor: pictures, what it says about itself, and its links. */
export function Sponsor({ pageData }: { pageData: Page }) {
  const sponsor = useSponsor(pageData);
  // The carousel below has an aspect ratio of 2, so a width of 400 gives a height of 200, and
  // width / 4 = 100 is half of that. The cap keeps this sum right in windows wider than the
  // column.
  const width = Math.min(useTheme().dimensions.width, COLUMN_WIDTH);
  return (
    <Container backgroundColor={Palette.WHITE}>
      {sponsor === null && (
        <EmptyView title={translate('itemGoneMessage')} showTapToRefresh={false} />
      )}
      {!!sponsor && (
        <ScrollView contentContainerStyle={styles.page}>
          <ImageCarousel
            items={sponsor.params?.images ?? []}
            aspectRatio={2}
            controlMarginTop={width / 4 - spacing.l}
            bulletColor={Palette.BLACK_54}
          />
          <View style={styles.texts}>
            <SponsorHeading institution={sponsor.institution} />
            <Information institution={sponsor.institution} />
            <Note institution={sponsor.institution} />
            <View style={styles.links}>
              {sponsor.links.map((link, index) => (
                <LinkWithIcon key={index} {...toLink(link)} style={styles.link} />
              ))}
            </View>
          </View>
        </ScrollView>
      )}
    </Container>
  );
}

/**
 * Stored links may hold null where the link component is given undefined, so each field is
 * converted. A missing title becomes an empty text and a missing isExternal becomes false.
 */
function toLink({ title, url, imageId, isExternal, ...target }: SponsorItem['links'][number]) {
  // Only these three are taken from the rest, so other fields of a stored link do not end up as
  // props.
  const { screenName, webpageId, extraParams } = target;
  return {
    title: title ?? '',
    url: url ?? undefined,
    imageId: imageId ?? undefined,
    isExternal: !!isExternal,
    screenName: screenName ?? undefined,
    webpageId: webpageId ?? undefined,
    extraParams,
  };
}

/**
 * The sponsor's own text, shown shortened, with a sample sent to analytics when the reader asks
 * for all of it. Draws nothing without a text or without access.
 */
function Information({ institution }: { institution: DetailItem }) {
  const { id, name, kind, info, infoObj, objectType } = institution;
  const { hasAccessToGroup } = useHasAccess();
  // The text obeys the lock of the INFO tab for this object type, so a group that may not open
  // that tab does not see it here either. The check follows the hook above, as hooks must run on
  // each render.
  if (!info || !hasAccessToGroup(lockOfTab('INFO', objectType))) return null;
  const title = infoObj?.title ?? '';
  // Built here but run only through readAllCustomAction, so merely showing the page does not count
  // as reading.
  const addSample = () =>
    AnalyticsService.addSample(
      'page',
      id,
      { value: 'webpage' },
      { objectName: name ?? '', objectKind: kind ?? '' },
    );
  return (
    <DetailSection title={title}>
      <HTML
        html={info}
        previewMode
        modalTitle={title}
        readAllCustomAction={() => void addSample()}
      />
    </DetailSection>
  );
}

/**
 * A component of its own because its hook needs a loaded institution, and Sponsor could not call a
 * hook only in that case.
 */
function Note({ institution }: { institution: DetailItem }) {
  const { text, edit } = useItemNote(institution);
  return <NotesPreview content={text} onEdit={edit} />;
}

/**
 * The links' negative margin cancels the side padding of "texts", and each link adds the same
 * amount again inside. The three values have to change together, or link texts no longer line up
 * with the rest.
 */
const styles = StyleSheet.create({
  page: {
    ...readableColumn,
    paddingVertical: spacing.l,
    gap: spacing.l,
  },
  // Rows reach from edge to edge.
  links: { marginHorizontal: -spacing.l },
  link: { paddingHorizontal: spacing.l },
  texts: { paddingHorizontal: spacing.l, gap: spacing.xl },
});
