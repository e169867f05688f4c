/*
 * Draws the search button of the header with a badge for the number of filters that apply. The
 * count comes in from outside and serves twice: in the accessibility label of the button and in
 * the badge laid over its corner. At zero the badge is gone and the label is the bare title. The
 * button also carries a tooltip, highlighted only while the screen has focus.
 */
import { useIsFocused } from '@react-navigation/native';
import { View } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { VIEW_OPTIONS_TOOLTIP } from '../../app/tooltipsState';
import { Badge } from '../../components/buttons/Badge';
import TooltipButton from '../../components/buttons/TooltipButton';
import { headerButton } from '../../components/header/HeaderIcons';
import { SLIGHTLY } from '../../components/text/NumberInDisc';
import { getBlackOrWhiteCalculated, getHeaderTintColor } from '../../components/theme/colors';
import { FONT_FAMILY_CABIN } from '../../components/theme/textStyles';
import { makeStyles, useTheme } from '../../components/theme/ThemeProvider';

type FilterIconProps = { count: number; onPress: () => void };

/** The way to the filters, with the number of those that apply. */
export function FilterIcon({ count, onPress }: FilterIconProps) {
  const { primary } = useTheme().colors;
  const styles = useStyles();
  // The hint waits for the programme to be in front.
  const isFocused = useIsFocused();
  // A screen reader hears the number here, as in "title: 3", so the badge itself is hidden from it
  // and the count is not read twice.
  const title = translate('filtersScreenTitle');
  return (
    <View>
      <TooltipButton
        tooltip={VIEW_OPTIONS_TOOLTIP}
        tooltipText={translate('tooltipProgrammeFilters')}
        shouldShowHighlight={isFocused}
        placement="left"
        iconName="search"
        iconColor={getHeaderTintColor()}
        highlightIconColor={primary}
        iconProps={{
          accessibilityLabel: count ? `${title}: ${count}` : title,
          style: headerButton,
        }}
        onPress={onPress}
      />
      {count > 0 && (
        <View style={styles.corner} aria-hidden>
          <Badge
            value={count}
            size={20}
            fontSize={10}
            largest={SLIGHTLY}
            style={styles.badge}
            textStyle={styles.count}
          />
        </View>
      )}
    </View>
  );
}

/**
 * The badge lies over the button, so it lets touches through: without that, a press on the corner
 * would not reach the button. The number is black or white, worked out from the secondary colour
 * behind it.
 */
const useStyles = makeStyles(({ colors: { primary, secondary } }) => ({
  corner: { position: 'absolute', top: 0, right: -2, pointerEvents: 'none' },
  badge: {
    borderWidth: 2,
    borderColor: primary,
    backgroundColor: secondary,
  },
  count: {
    fontFamily: FONT_FAMILY_CABIN,
    fontWeight: '500',
    color: getBlackOrWhiteCalculated(secondary),
  },
}));
