/*
 * Prepares a text and shows it whole, or as a clipped preview with a button for the rest.
 * `useRenderers` offers two ways to draw it, native views or a web page, and `HTMLWrapper` picks
 * one and measures it in a preview. `openWholeText`, called by the button or through
 * `passedInRef`, uses the same renderers to fill a modal screen. Texts of other users are drawn
 * natively in both places.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useImperativeHandle, useMemo, useState, type ReactNode, type Ref } from 'react';
import {
  Platform,
  ScrollView,
  StyleSheet,
  View,
  type LayoutChangeEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useSelector } from 'react-redux';
import { NavigationService } from '../../app/NavigationService';
import { getIsEventLevel } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { device } from '../../platform/device/device';
import { ButtonWithLeftIcon, type ButtonWithLeftIconProps } from '../buttons/ButtonWithLeftIcon';
import { getReadableColor } from '../theme/colors';
import { readableColumn } from '../theme/layout';
import { Palette } from '../theme/palette';
import { ErrorBoundary } from '../screen/ErrorBoundary';
import { MediumText } from '../text/texts';
import { FONT_FAMILY_SYSTEM } from '../theme/textStyles';
import { useTheme } from '../theme/ThemeProvider';
import { HtmlNative, type HtmlNativeProps } from './HtmlNative';
import { lettersOf } from './HtmlNodes';
import { HtmlWebview } from './HtmlWebview';
import {
  removeCustomLineHeight,
  removeEmptyParagraphs,
  replaceTablesWithIframes,
} from './prePasses';
import { parseSafely } from './sanitize';
import { htmlOfTyped } from './typedText';

export type HtmlHandle = { openReadAll: () => void };

/**
 * `eventLevel` and `byOrganiser` can't be passed in: the first comes from the store, the second is
 * the opposite of `writtenByUser`.
 */
export type HtmlProps = Partial<Omit<HtmlNativeProps, 'eventLevel' | 'byOrganiser'>> & {
  /**
   * Written by another user, not by an organiser: it gets no frames, so its tables are drawn
   * plainly, and never a page of its own. Without HTML elements it shows as it was typed.
   */
  writtenByUser?: boolean;
  useNativeRenderer?: boolean;
  useNativeRendererOnReadAll?: boolean;
  /** Shows the beginning with a button for the rest. */
  previewMode?: boolean;
  readAllLabel?: string;
  readAllTintColor?: string;
  readAllGradientColors?: readonly [string, string, ...string[]] | false;
  readAllButtonProps?: Partial<ButtonWithLeftIconProps>;
  readAllCustomAction?: (() => void) | false;
  readAllCustomActionOverridesImplementation?: boolean;
  modalTitle?: string;
  passedInRef?: Ref<HtmlHandle>;
  style?: StyleProp<ViewStyle>;
};

const onDevice = (ios: number, others: number) => (Platform.OS === 'ios' ? ios : others);
/**
 * The greatest height of a preview: 300 on an iPad and 180 on an iPhone, 255 and 150 on other
 * tablets and phones. `isLong` is decided by the same number that clips the text, so the two must
 * stay together.
 */
const previewHeight = () => (device.isTablet ? onDevice(300, 255) : onDevice(180, 150));

/**
 * White with its opacity in the last two digits: 40 is about a quarter, f5 about 96 percent, and
 * the last is solid, so the text fades out towards the button.
 */
const FADE = ['#ffffff40', '#fffffff5', '#ffffff'] as const;

/**
 * `htmlOfTyped` has to come first, as the later passes expect HTML and not what a user typed. A
 * missing result becomes an empty string, which the parser can take.
 */
const prepare = (html: string, writtenByUser: boolean) => {
  const text = removeEmptyParagraphs(writtenByUser ? htmlOfTyped(html) : html);
  return removeCustomLineHeight(writtenByUser ? text : replaceTablesWithIframes(text)) || '';
};

/** What is left of a text that can't be drawn: no page may end because of one. */
const Letters = ({ html }: { html: string }) => <MediumText text={lettersOf(parseSafely(html))} />;

/** The two ways to draw the text, with what both need. */
function useRenderers(props: HtmlProps) {
  const { html = '', writtenByUser = false, linksColor, handleOnLinkPress = false } = props;
  const eventLevel = useSelector(getIsEventLevel);
  const { contrast } = useTheme().colors;
  const prepared = useMemo(() => prepare(html, writtenByUser), [html, writtenByUser]);
  const shared = {
    eventLevel,
    linksColor: getReadableColor(linksColor || contrast),
    handleOnLinkPress,
  };
  const { imagesMaxWidth, shouldAlterNode, containerStyle } = props;
  const own = { imagesMaxWidth, shouldAlterNode, containerStyle, byOrganiser: !writtenByUser };
  return {
    linksColor: shared.linksColor,
    // `changes` is spread last, so that the modal can replace `containerStyle`. With `html` as its
    // key the error boundary starts anew for another text; otherwise one failed text would leave
    // the plain letters in place for the next.
    native: (changes?: Partial<HtmlNativeProps>) => (
      <ErrorBoundary key={html} instead={<Letters html={prepared} />}>
        <HtmlNative {...own} {...shared} html={prepared} {...changes} />
      </ErrorBoundary>
    ),
    // Takes `html` as it came, not `prepared`: the browser's layout can draw tables itself, so
    // they needn't become frames.
    page: () => <HtmlWebview {...shared} html={html} />,
  };
}

type Renderers = ReturnType<typeof useRenderers>;

function openWholeText(props: HtmlProps, renderers: Renderers) {
  const { readAllCustomAction, modalTitle = '', useNativeRendererOnReadAll = true } = props;
  if (readAllCustomAction) readAllCustomAction();
  // With this flag set nothing else opens, even if no action was given. Without it an action runs
  // and the modal opens as well.
  if (props.readAllCustomActionOverridesImplementation) return;
  // The element is built at the press and travels as a parameter, so the open modal keeps the
  // props of that moment.
  const children: ReactNode =
    useNativeRendererOnReadAll || props.writtenByUser ? (
      <ScrollView>{renderers.native({ containerStyle: styles.readAll })}</ScrollView>
    ) : (
      <View style={styles.fill}>{renderers.page()}</View>
    );
  NavigationService.navigate({
    stackName: 'CommonModalStack',
    screenName: 'CommonModal',
    params: { title: modalTitle, children },
  });
}

function ReadAll(props: HtmlProps & { tint: string; onPress: () => void }) {
  // `readAllButtonProps` is spread last on the button and can replace its title, colours and even
  // `onPress`.
  const { readAllGradientColors, readAllLabel, readAllTintColor, tint } = props;
  return (
    <>
      <LinearGradient
        colors={readAllGradientColors || FADE}
        locations={[0, 0.6, 1]}
        pointerEvents="none"
        style={styles.fade}
      />
      <ButtonWithLeftIcon
        title={readAllLabel ?? translate('messageReadAll')}
        bgColor={Palette.GRAY0}
        fontStyle={{
          fontFamily: FONT_FAMILY_SYSTEM,
          color: getReadableColor(readAllTintColor || tint, Palette.GRAY0),
        }}
        onPress={props.onPress}
        {...props.readAllButtonProps}
      />
    </>
  );
}

/** Whether so many letters certainly need more room: the button would push away what stands below. */
const isSurelyLong = (html = '') => html.replace(/<[^>]*>/g, '').length > 5 * previewHeight();

/** Shows the HTML of organisers and users, whole or as a preview. */
export function HTMLWrapper(props: HtmlProps) {
  const { previewMode = false, useNativeRenderer = true, writtenByUser, passedInRef } = props;
  const renderers = useRenderers(props);
  // A long text has its button from the first render, before anything is measured. On an iPhone
  // the limit is 5 × 180 = 900 characters without tags; at 901 this starts as true. It is only a
  // start: `measure` decides as soon as the layout is known.
  const [isLong, setIsLong] = useState(() => previewMode && isSurelyLong(props.html));
  const readAll = () => openWholeText(props, renderers);
  // Without a list of dependencies the handle is made again after each render, so `openReadAll`
  // works with the latest props.
  useImperativeHandle(passedInRef, () => ({ openReadAll: readAll }));

  const native = useNativeRenderer || writtenByUser;
  // Pictures may come later, and organisers shorten their texts.
  const measure = ({ nativeEvent }: LayoutChangeEvent) =>
    setIsLong(nativeEvent.layout.height > previewHeight());
  const text = native ? renderers.native() : renderers.page();
  // The outer view clips, the inner one keeps the full height of the text and is the one measured.
  // A text 400 high in a preview of 180 reports 400 and gets the button; measured outside, it
  // could never exceed the limit.
  const content = (
    <View
      style={[
        props.style,
        previewMode ? [styles.preview, { maxHeight: previewHeight() }] : styles.fill,
      ]}
    >
      {previewMode ? <View onLayout={measure}>{text}</View> : text}
    </View>
  );
  // Only a whole native text needs a scroll view here: a web page scrolls by itself, and a preview
  // shall stay still.
  return (
    <View style={[native && styles.inline, !previewMode && styles.fill]}>
      {native && !previewMode ? <ScrollView>{content}</ScrollView> : content}
      {isLong && <ReadAll {...props} tint={renderers.linksColor} onPress={readAll} />}
    </View>
  );
}

const styles = StyleSheet.create({
  // Starts from its own height: `flex: 1` would give neighbouring texts equal parts of the page.
  fill: { flexGrow: 1, flexShrink: 1, flexBasis: 'auto' },
  inline: { marginTop: 8 },
  preview: { overflow: 'hidden' },
  readAll: { ...readableColumn, padding: 16 },
  fade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 75 },
});
