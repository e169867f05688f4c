/*
 * Lists what an event asks of its user and how large its data is, one small line for each text
 * that applies.
 */
import { StyleSheet, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { SmallText } from '../../components/text/texts';
import { Palette } from '../../components/theme/palette';
import type { SocietyGridEntry } from '../../society/societyState';

const MB = 1024 * 1024;

/**
 * Two decimals, counted in units of 1024 * 1024 bytes: 3,500,000 bytes become 3.34.
 */
const sizeText = (size: number) =>
  translate('eventDataSizeTitle', undefined, [{ key: '__size__', value: (size / MB).toFixed(2) }]);

/**
 * What doesn't apply becomes an empty string, which the filter drops. The attendee and the group
 * restriction share one line, so an event with both doesn't repeat it. A size of 0 gives no line.
 */
function requirements(event: SocietyGridEntry, size: number): string[] {
  const { attendingOnly, groupCanAccessOnly, pravikOnly, hiddenPassword } = event;
  return [
    attendingOnly || groupCanAccessOnly ? translate('eventAttendingRestrictionTitle') : '',
    pravikOnly ? translate('eventSignedInRestrictionTitle') : '',
    hiddenPassword ? translate('eventPasswordRequiredTitle') : '',
    size > 0 ? sizeText(size) : '',
  ].filter(Boolean);
}

/** What stands before an installation. */
export function Requirements({ event, size }: { event: SocietyGridEntry; size: number }) {
  return (
    <View style={styles.column}>
      {requirements(event, size).map((text) => (
        <SmallText key={text} text={text} style={styles.text} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, gap: 2 },
  text: { lineHeight: 17, color: Palette.BLACK_89 },
});
