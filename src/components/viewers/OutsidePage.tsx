/*
 * Shows a web page and replaces it with a retry view when loading fails. Where the platform can't
 * report failures, a line with a link to the browser stands below the page instead. One flag
 * decides between the two views, and clearing it mounts the page anew.
 */
import { useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useRetry } from '../../app/hooks/useRetry';
import { tryToOpenUrl } from '../../platform/pages/tryToOpenUrl';
import {
  tellsFailures,
  WebPage,
  type WebPageProps,
  type WebPageRef,
} from '../../platform/pages/WebPage';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { NotLoaded } from '../screen/NotLoaded';
import { MediumText } from '../text/texts';
import { getReadableColor } from '../theme/colors';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';

/**
 * Shared with the PDF viewer, so that both ways out read the same.
 */
export const OPEN_OUTSIDE = 'Open in browser';

/**
 * Takes an address only, never ready-made html, and makes it required because the link below needs
 * it too.
 */
type OutsidePageProps = Omit<WebPageProps, 'uri' | 'html'> & {
  uri: string;
  ref?: Ref<WebPageRef>;
};

/**
 * A page of the web. Some refuse to stand inside others, and no browser tells which: there the way
 * out always stands below it.
 */
export function OutsidePage(props: OutsidePageProps) {
  const [hasFailed, setHasFailed] = useState(false);
  const tryAgain = () => setHasFailed(false);
  // Gets the same function as the button of the failure view, so both ways of trying again clear
  // the flag.
  useRetry(hasFailed, tryAgain);
  if (hasFailed) return <NotLoaded onRefresh={tryAgain} />;
  // The spread comes after onError: a caller that passes its own handler replaces this one, and
  // the flag then stays unset.
  return (
    <>
      <WebPage onError={() => setHasFailed(true)} {...props} />
      {!tellsFailures && <WayOut uri={props.uri} />}
    </>
  );
}

function WayOut({ uri }: { uri: string }) {
  // The contrast colour may be too pale for letters. It is darkened until it reads on white, which
  // is the background of this line.
  const color = getReadableColor(useTheme().colors.contrast);
  return (
    <View style={styles.line}>
      <MediumText text="Nothing to see?" style={styles.question} />
      <Touchable role="link" hover="line" onPress={() => tryToOpenUrl(uri)} style={styles.link}>
        <MediumText text={OPEN_OUTSIDE} style={{ color }} />
        <Icon name="open-in-new" size={16} color={color} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.l,
    backgroundColor: Palette.WHITE,
  },
  question: { alignSelf: 'center', color: Palette.BLACK_60 },
  link: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs, minHeight: TOUCH_TARGET },
});
