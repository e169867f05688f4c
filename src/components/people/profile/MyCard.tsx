/*
 * Renders the signed-in user's card in one of two forms: a scrolling page with avatar, name and
 * details above the QR code, or the code alone for use inside another page. User data comes from
 * the store, and the code encodes a link built from the user's id and the event. Without an id
 * there is no code.
 */
import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';

import { translate } from '../../../app/texts/TranslationService';
import { getCurrentUser } from '../../../auth/authState';
import { later } from '../../later';
import { LargeText, SmallText, XLargeText } from '../../text/texts';
import { readableColumn, spacing } from '../../theme/layout';
import { Palette } from '../../theme/palette';
import { textStyles } from '../../theme/textStyles';
import { AvatarPravik } from '../AvatarPravik';
import { profileLink } from './profileLink';

/**
 * Used for the code and for the least height of its white box, so the box already has its full
 * size while the code is loading and the text below does not jump.
 */
const SIZE = 150;

/**
 * The dynamic import puts off loading the QR component and its library; nothing is drawn in its
 * place meanwhile.
 */
const QrCode = later(async () => (await import('./QrCode')).QrCode, { meanwhile: () => null });

type MyCardProps = {
  /** Where the one who scans the code meets the user; empty outside an event. */
  eventId?: string | null;
  /**
   * Drops the person's details and the scroll view, so the card can stand inside a page that
   * scrolls itself.
   */
  onlyQRCode?: boolean;
  /** Explains the code also when it stands alone. */
  showSubtitle?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
};

/** The signed-in user's business card: a phone's camera that reads its code opens the profile. */
export function MyCard({ eventId, onlyQRCode, showSubtitle, containerStyle }: MyCardProps) {
  const { id } = useSelector(getCurrentUser);
  // An empty link stands for "no user yet" and switches the code off below.
  const link = id ? profileLink(id, eventId) : '';
  // Becomes `false` without a link, which React renders as nothing. The explaining text belongs to
  // this block, so it disappears along with the code.
  const code = !!link && (
    <>
      <View role="img" aria-label="QR code" style={styles.code}>
        <QrCode value={link} size={SIZE} />
      </View>
      {(!onlyQRCode || showSubtitle) && (
        <SmallText text={translate('qrCodeSubtitle')} style={styles.subtitle} />
      )}
    </>
  );
  // Without a code the result is `false`, so not even the container with its padding is left
  // behind.
  if (onlyQRCode) return code && <View style={[styles.card, containerStyle]}>{code}</View>;
  return (
    <ScrollView contentContainerStyle={[styles.card, styles.page, containerStyle]}>
      <Person />
      {code}
    </ScrollView>
  );
}

function Person() {
  const user = useSelector(getCurrentUser);
  const { firstName, lastName, jobTitle, companyName, Country } = user;
  // Empty details drop out instead of leaving blank lines: a job title and a country without a
  // company give two lines.
  const lines = [jobTitle, companyName, Country?.name].filter(Boolean);
  return (
    <>
      <AvatarPravik userData={user} size={120} initialsFontSize={40} />
      <View style={styles.person}>
        <XLargeText text={[firstName, lastName].filter(Boolean).join(' ')} style={styles.name} />
        {lines.map((line, index) => (
          <LargeText key={index} text={line} style={styles.line} />
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: spacing.l },
  page: { ...readableColumn, padding: spacing.xl },
  // Cameras need the white around a code.
  code: { padding: spacing.m, minHeight: SIZE + 2 * spacing.m, backgroundColor: Palette.WHITE },
  subtitle: { maxWidth: 280, textAlign: 'center', color: Palette.BLACK_60 },
  person: { maxWidth: '100%' },
  name: { ...textStyles.largeTextBold, fontSize: 21, textAlign: 'center' },
  line: { textAlign: 'center', color: Palette.BLACK_60, lineHeight: 24 },
});
