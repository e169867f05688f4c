/*
 * Shows a hint with an arrow above it, a link to the user's settings and a button that closes it
 * for good. It appears only if the store says that a signed-in user has the timezone setting on
 * and storage holds no sign that the hint was closed.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getLocalTimezoneName } from '../../app/dates/dates';
import { getTimezoneSettings } from '../../app/dates/timezoneState';
import { NavigationService } from '../../app/NavigationService';
import { retrieveData, storeData } from '../../app/storage/storage';
import { DAILY_PROGRAM_TIMEZONE_ALERT_VIEWED } from '../../app/storage/storageKeys';
import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { getIsAuthenticated } from '../../auth/authState';
import { Icon } from '../../components/icons/Icon';
import { TextLink } from '../../components/links/TextLink';
import { Arrow } from '../../components/people/Arrow';
import { paleShade } from '../../components/theme/colorMath';
import { getReadableColor } from '../../components/theme/colors';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';

/**
 * Signed out, the timezone setting does not count and the hint stays away.
 */
const getSeesLocalTime = (state: AppState) =>
  getIsAuthenticated(state) && getTimezoneSettings(state);

/** Whether the user has not yet closed the hint, in any event. */
function useHint() {
  // False until storage has answered, so that the hint does not flash up for someone who has
  // closed it before.
  const [isWanted, setIsWanted] = useState(false);
  useEffect(() => {
    void retrieveData(DAILY_PROGRAM_TIMEZONE_ALERT_VIEWED).then((seen) => setIsWanted(!seen));
  }, []);
  // Hides the hint at once, without waiting for the write; the stored value keeps it away the next
  // time this is mounted.
  const close = () => {
    setIsWanted(false);
    void storeData(DAILY_PROGRAM_TIMEZONE_ALERT_VIEWED, JSON.stringify(true));
  };
  return { isWanted, close };
}

const openSettings = () =>
  NavigationService.navigate({ stackName: 'ProfileStack', screenName: 'UserSettings' });

/** Tells who sees the device's time that the names of the time frames follow the event's. */
export function TimeframeInformation({ arrowLeftMargin = 0 }: { arrowLeftMargin?: number }) {
  const seesLocalTime = useSelector(getSeesLocalTime);
  const { isWanted, close } = useHint();
  const { contrast = Palette.BLACK1 } = useTheme().colors;
  // This has to stay below the hooks, which React needs to be called in the same order at each
  // render.
  if (!seesLocalTime || !isWanted) return null;
  const light = paleShade(contrast, 0.9);
  // Chosen against the pale shade and not against white, as the text and the icon stand on the
  // box. The arrow has the same shade, so that both look like one shape.
  const color = getReadableColor(contrast, light);
  // Only these two texts are put in lower case; the name of the device's zone follows in brackets
  // as it is.
  const zone = [translate('settingsTimezoneLocal'), translate('programmeFiltersSectionTimezone')];
  return (
    <View style={styles.hint}>
      <Arrow width={14} height={10} color={light} style={{ marginLeft: arrowLeftMargin }} />
      <View style={[styles.box, { backgroundColor: light }]}>
        <Text style={[styles.text, { color }]}>
          {translate('dailyProgramTimezoneInformationMessage')}{' '}
          <TextLink onPress={openSettings}>
            {zone.join(' ').toLowerCase()} ({getLocalTimezoneName()})
          </TextLink>
        </Text>
        <Icon
          type="material-community"
          name="close"
          size={20}
          color={color}
          onPress={close}
          hitSlopDefault
          accessibilityLabel="Close"
        />
      </View>
    </View>
  );
}

/**
 * The text takes the room that the icon leaves and may shrink below its natural width, so a long
 * translation wraps instead of pushing the icon out. The box begins 8 points in, while the arrow's
 * margin counts from the edge of the hint.
 */
const styles = StyleSheet.create({
  hint: { backgroundColor: Palette.WHITE },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    marginHorizontal: 8,
    padding: 8,
    paddingRight: 16,
    borderRadius: 5,
  },
  text: { flex: 1, minWidth: 0, fontSize: 12 },
});
