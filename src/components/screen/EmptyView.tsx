/*
 * Stacks an optional picture, title, subtitle and reload button in the centre of a page or list.
 * EmptyView decides which parts appear and on which side of the texts the picture goes; Picture
 * receives the same props and chooses between blank box, image and icon. Callers can add elements
 * at both ends. With no props it shows the default icon and the reload button.
 */
import type { ReactNode } from 'react';
import {
  Image,
  StyleSheet,
  View,
  type ImageResizeMode,
  type ImageSourcePropType,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../buttons/DefaultButton';
import { Icon } from '../icons/Icon';
import { MediumText } from '../text/texts';
import { getReadableColor } from '../theme/colors';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { textStyles } from '../theme/textStyles';
import { useTheme } from '../theme/ThemeProvider';

export type EmptyViewProps = {
  showImage?: boolean;
  imageSource?: ImageSourcePropType;
  resizeMode?: ImageResizeMode;
  /** Leaves a blank box of the picture's size. */
  svgName?: string;
  svgStyle?: StyleProp<ViewStyle>;
  iconName?: string;
  iconType?: string;
  /**
   * Only 'top' and 'bottom' place the picture; with another value it is not drawn.
   */
  imagePosition?: string;
  title?: string;
  titleStyle?: StyleProp<TextStyle>;
  subtitle?: string;
  subtitleStyle?: StyleProp<TextStyle>;
  showTapToRefresh?: boolean;
  tapToRefreshTitle?: string;
  onRefresh?: () => void;
  topElement?: ReactNode;
  bottomElement?: ReactNode;
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  paddingTop?: number;
};

// White on the plain grey is too faint.
const BUTTON_COLOR = getReadableColor(Palette.GRAY);

/** What lists and pages show when there is nothing to show. */
export function EmptyView(props: EmptyViewProps) {
  // These defaults stand in for undefined only, so a caller must pass false to lose the picture or
  // the button.
  const {
    showImage = true,
    imagePosition = 'top',
    title,
    subtitle,
    showTapToRefresh = true,
  } = props;
  // Made once and placed by one of the two conditions below; with showImage false it is false,
  // which React draws as nothing.
  const picture = showImage && <Picture {...props} />;
  return (
    <View style={[styles.view, props.style]}>
      {props.topElement}
      {imagePosition === 'top' && picture}
      <View style={[styles.content, props.contentStyle]}>
        {!!title && <MediumText text={title} style={[props.titleStyle, styles.text]} />}
        {!!subtitle && <MediumText text={subtitle} style={[props.subtitleStyle, styles.text]} />}
        {showTapToRefresh && (
          <DefaultButton
            rounded
            filled
            tintColor={BUTTON_COLOR}
            title={props.tapToRefreshTitle ?? translate('warningReloadScreenButtonTitle')}
            titleStyle={styles.buttonTitle}
            onPress={() => props.onRefresh?.()}
            containerStyle={styles.button}
          />
        )}
      </View>
      {imagePosition === 'bottom' && picture}
      {props.bottomElement}
    </View>
  );
}

// Wider windows than a tablet's would make the icon fill the page.
const WIDEST = 600;

function Picture(props: EmptyViewProps) {
  // On a window of 400 by 800 the box is 300 by 240.
  const { width, height } = useTheme().dimensions;
  const size = { width: width * 0.75, height: height * 0.3 };
  // The order matters: svgName wins over imageSource, and the icon comes only when both are
  // missing.
  if (props.svgName) return <View style={[size, props.svgStyle]} />;
  if (props.imageSource) {
    return (
      <Image
        source={props.imageSource}
        resizeMode={props.resizeMode ?? 'contain'}
        style={size}
        accessible={false}
      />
    );
  }
  // The two defaults belong together: a caller's iconName is looked up in 'material-community'
  // unless iconType is passed, too.
  const { iconName = 'alert-outline', iconType = 'material-community' } = props;
  return (
    <Icon
      name={iconName}
      type={iconType}
      size={Math.min(width, WIDEST) * 0.3}
      color={Palette.BLACK_22}
    />
  );
}

/**
 * In the title and subtitle, text comes after the caller's style, so whatever it sets, such as the
 * centring, wins.
 */
const styles = StyleSheet.create({
  view: { alignItems: 'center', gap: spacing.l, padding: spacing.l },
  content: { alignItems: 'center', gap: spacing.s, maxWidth: 480 },
  text: { ...textStyles.largeTextSemibold, textAlign: 'center' },
  button: { alignSelf: 'center', marginTop: spacing.l },
  buttonTitle: { color: Palette.WHITE },
});
