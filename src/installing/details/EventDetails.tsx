/*
 * Lays out an event's page: banner, name, actions and description in one part, and the platform
 * footer below it. It decides nothing about installing; the caller hands in the finished actions.
 * Parts without content are left out together with their padding.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { HTMLWrapper as HTML } from '../../components/html/HtmlWrapper';
import { DismissKeyboard } from '../../components/screen/DismissKeyboard';
import { PlatformFooter } from '../../components/screen/PlatformFooter';
import { XLargeText } from '../../components/text/texts';
import { CONTENT_WIDTH, readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import type { SocietyGridEntry } from '../../society/societyState';
import { Banner } from './Banner';

type EventDetailsProps = {
  event: SocietyGridEntry;
  /**
   * Used for the links in the description; the actions bring their own colors.
   */
  color: string;
  /** The buttons, or the progress in their place. */
  actions: ReactNode;
};

/** A phone's header cuts the end off. */
const LONGEST_IN_HEADER = 23;

/** What an event is about, and what can be done with it. */
export function EventDetails({ event, color, actions }: EventDetailsProps) {
  // A missing name becomes empty text, so the length check works and no heading appears. A name of
  // 23 characters is left to the header, while one of 24 is repeated here in full, up to six
  // lines.
  const { name = '' } = event;
  return (
    <View style={styles.screen}>
      <DismissKeyboard style={styles.screen}>
        <Banner uri={event.banner} />
        <View style={styles.column}>
          {name.length > LONGEST_IN_HEADER && (
            <XLargeText
              text={name}
              role="heading"
              aria-level={2}
              numberOfLines={6}
              style={styles.name}
            />
          )}
          {!!actions && <View style={styles.actions}>{actions}</View>}
          {!!event.info && <HTML html={event.info} linksColor={color} style={styles.info} />}
        </View>
      </DismissKeyboard>
      <View style={styles.footer}>
        <View style={[styles.column, styles.text]}>
          <PlatformFooter />
        </View>
      </View>
    </View>
  );
}

/**
 * The footer reuses column with text after it, so CONTENT_WIDTH sets its greatest width. The
 * bottom margin of info keeps the end of the description well apart from the footer.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Palette.WHITE },
  column: readableColumn,
  text: { maxWidth: CONTENT_WIDTH },
  name: { margin: spacing.l, marginBottom: 0, lineHeight: 28 },
  actions: { padding: spacing.l },
  info: { margin: spacing.l, marginTop: spacing.s, marginBottom: 60 },
  footer: {
    borderTopWidth: 1,
    borderTopColor: Palette.GRAY0_0_1,
    padding: spacing.m,
    paddingHorizontal: spacing.l,
    backgroundColor: Palette.WHITE,
  },
});
