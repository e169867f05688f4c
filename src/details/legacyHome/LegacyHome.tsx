/*
 * Draws an event's home: news and a grid of picture links, over an optional background picture.
 * The page is read asynchronously into local state that starts as an empty home, so the news and
 * the header are there before the icons. The window's shape decides the arrangement: side by side
 * when it is wider than high, stacked otherwise.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';

import { IS_SINGLE_EVENT } from '../../app/build/properties';
import { GENERATING_SCREENSHOTS } from '../../app/constants';
import { SCREEN_TYPE } from '../../app/screenTypes';
import { getConfiguration } from '../../app/selectors';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { ImageWithId } from '../../components/images/ImageWithId';
import { AvatarPersonal } from '../../components/people/AvatarPersonal';
import { Container } from '../../components/screen/Container';
import { ScreenshotButton } from '../../components/screen/ScreenshotButton';
import { withNotification } from '../../components/screen/withNotification';
import { getHeaderTintColor } from '../../components/theme/colors';
import { useTheme } from '../../components/theme/ThemeProvider';
import { navigateToScreen } from '../../links/navigateToScreen';
import { device } from '../../platform/device/device';
import { useBackKeyLeavesEvent } from '../home/useBackKeyLeavesEvent';
import { wayOut } from '../home/useHomeHeader';
import { EMPTY_HOME, readHomePage } from './homePage';
import { LegacyItems } from './LegacyItems';
import { LegacyNews } from './LegacyNews';

const Avatar = withNotification(AvatarPersonal, { marginLeft: 0, marginRight: 8 });

/** A newer release may bring other icons. */
function useHomePage() {
  // The effect doesn't read `ready`; it is a dependency so that a change of it reads the page
  // again.
  const { ready } = useSelector(getConfiguration);
  const [home, setHome] = useState(EMPTY_HOME);
  useEffect(() => {
    // The cleanup clears this, so a slow read that ends after unmounting, or after a newer read
    // has begun, can't overwrite the state. A read that fails leaves the page shown before.
    let isWanted = true;
    readHomePage().then(
      (page) => isWanted && setHome(page),
      () => undefined,
    );
    return () => {
      isWanted = false;
    };
  }, [ready]);
  return home;
}

/** The first screen of events that have a menu of pictures in place of tabs. */
export function LegacyHome() {
  const { title = '', icons, backgroundImageId } = useHomePage();
  const { multiBackground } = useTheme().colors;
  const { width, height } = useWindowDimensions();
  const isLandscape = width > height;
  useBackKeyLeavesEvent('LegacyHome');
  useNavigationScreenOptions(
    {
      title,
      headerLeft: <Avatar tintColor={getHeaderTintColor()} hitSlopDefault />,
      headerRightIcons: IS_SINGLE_EVENT ? [] : [wayOut()],
      contentWidth: 'grid',
    },
    title,
  );
  // Only for the row: in a column `flex` would share out the height instead of the width.
  const half = isLandscape ? styles.half : undefined;
  // The background comes before the scroll view so that it lies behind it, and its absolute
  // position keeps it from taking up room.
  return (
    <Container backgroundColor={multiBackground}>
      {!!backgroundImageId && (
        <ImageWithId id={backgroundImageId} resizeMode="cover" style={styles.background} />
      )}
      <ScrollView contentContainerStyle={[styles.page, isLandscape && styles.row]}>
        <View style={[styles.part, half]}>
          <LegacyNews />
        </View>
        <View style={[styles.part, half]}>
          <LegacyItems icons={icons} />
        </View>
      </ScrollView>
      {GENERATING_SCREENSHOTS && (
        <ScreenshotButton
          testId="dailyProgramButton"
          onPress={() => void navigateToScreen({ screenName: SCREEN_TYPE.DAILY_PROGRAMME })}
        />
      )}
    </Container>
  );
}

/**
 * `flexGrow` lets short content be centred in the whole window while longer content still scrolls.
 * `row` follows `page` in the style list, so its `alignItems` wins in landscape and both parts
 * start at the top.
 */
const styles = StyleSheet.create({
  background: { position: 'absolute', width: '100%', height: '100%' },
  page: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: device.isTablet ? 60 : 24,
  },
  row: { flexDirection: 'row', alignItems: 'flex-start' },
  part: { width: '100%' },
  half: { flex: 0.5 },
});
