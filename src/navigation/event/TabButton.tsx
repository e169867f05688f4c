/*
 * Draws one tab of the bar: an icon above its label, in a colour that tells whether the tab is in
 * front. TabButton takes plain props and is memoized, so it draws again only when they or the
 * theme change. TabIcon chooses between a bare icon and one that carries a hint. Closing that hint
 * arms the next one through the store.
 */
import { memo } from 'react';
import { Platform, StyleSheet, Text } from 'react-native';

import { armTooltip, VIEW_OPTIONS_TOOLTIP, type Tooltip } from '../../app/tooltipsState';
import { translate } from '../../app/texts/TranslationService';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import TooltipButton from '../../components/buttons/TooltipButton';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { tabOf } from '../../components/tabs/tabRoles';
import { getReadableColor } from '../../components/theme/colors';
import { Palette } from '../../components/theme/palette';
import { FONT_FAMILY_CABIN_BOLD, textStyles } from '../../components/theme/textStyles';
import { useTheme } from '../../components/theme/ThemeProvider';
import { cappedSize } from '../../platform/screen/textSize';
import type { TabBarNavItem } from '../../content/eventConfigurationState';

type TabButtonProps = {
  index: number;
  tab: TabBarNavItem;
  /**
   * Moving from tab 0 to tab 2 changes this for those two buttons only; with the other props
   * unchanged, the rest skip the render.
   */
  isFocused: boolean;
  /**
   * Takes the index and the tab so that one function can serve all buttons. A new closure for each
   * render of the bar would defeat the memo.
   */
  onPress: (index: number, tab: TabBarNavItem) => void;
};

/** Round and without a border, as the system's own tab bars on Android do. */
const RIPPLE = { color: Palette.RIPPLE_COLOR, borderless: true };

/** The bar hears of every step inside the event; most change no tab. */
export const TabButton = memo(function TabButton(props: TabButtonProps) {
  // Labels may hold line breaks. "My\nProgramme" is read out as "My Programme" and gets two lines,
  // while "News" gets one.
  const { index, tab, isFocused, onPress } = props;
  const { contrast } = useTheme().colors;
  // The theme's contrast colour is adapted to LIGHTGRAY1 because that is the bar's own background;
  // a change of one needs the other.
  const color = isFocused ? getReadableColor(contrast, Palette.LIGHTGRAY1) : Palette.BLACK_60;
  return (
    <Touchable
      {...tabOf(isFocused)}
      aria-label={tab.iconLabel.replace(/\s+/g, ' ')}
      onPress={() => onPress(index, tab)}
      style={styles.button}
      android_ripple={RIPPLE}
      pressedOpacity={Platform.OS === 'android' ? 1 : undefined}
    >
      <TabIcon tab={tab} color={color} />
      <Text
        // A single word would break in its middle.
        numberOfLines={/\s/.test(tab.iconLabel.trim()) ? 2 : 1}
        maxFontSizeMultiplier={LARGEST}
        style={[styles.label, isFocused && styles.focusedLabel, { color }]}
      >
        {tab.iconLabel}
      </Text>
    </Touchable>
  );
});

function TabIcon({ tab, color }: { tab: TabBarNavItem; color: string }) {
  const dispatch = useAppDispatch();
  // Both hooks stand above the early return, though a bare icon uses neither: React needs the same
  // hooks in the same order when a tab gains or loses its tooltip.
  const { contrast } = useTheme().colors;
  const icon = { name: tab.icon ?? '', type: tab.iconType };
  if (!tab.tooltip) return <Icon {...icon} color={color} />;
  return (
    <TooltipButton
      tooltip={tab.tooltip as Tooltip}
      tooltipText={translate('tooltipBottomNavigation')}
      placement="top"
      isTabBarButton
      iconName={icon.name}
      iconType={icon.type}
      iconColor={color}
      highlightBackgroundColor={Palette.GRAY1}
      highlightIconColor={contrast}
      // The next hint of the programme, on its filter button, may show now.
      onClose={() => dispatch(armTooltip(VIEW_OPTIONS_TOOLTIP))}
    />
  );
}

/** The usual size times this; long names still fit on one line. */
const LARGEST = 1.3;

/**
 * Must stay below LARGEST, which is read here as the module loads; the component reads it only
 * when it renders. The label's text must use the same limit as these sizes.
 */
const styles = StyleSheet.create({
  button: {
    flex: 1,
    minWidth: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    paddingVertical: 6,
    paddingHorizontal: 2,
  },
  label: {
    ...textStyles.extraSmallText,
    fontSize: cappedSize(10, LARGEST),
    lineHeight: cappedSize(12, LARGEST),
    textAlign: 'center',
  },
  focusedLabel: { fontFamily: FONT_FAMILY_CABIN_BOLD },
});
