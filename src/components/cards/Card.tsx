/*
 * Draws a content card from up to three parts: a video or a cover, the texts, and a submit button
 * below them. Card picks the media and the layout, then hands its props on whole to CardCover,
 * Content and Submit, which read what they need. Content decides whether the body takes taps and
 * whether the title has to be a button of its own. The one piece of state is the last measured
 * height, which goes back into the style as a minimum.
 */
import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { ButtonWithLeftIcon } from '../buttons/ButtonWithLeftIcon';
import { MediumText } from '../text/texts';
import { radii } from '../theme/layout';
import { Palette } from '../theme/palette';
import { VideoPlayer } from '../viewers/VideoPlayer';
import { CardBody } from './CardBody';
import { CardCover, type CardCoverProps } from './CardCover';
import { CardHeading, type CardHeadingProps } from './CardHeading';
import { cardStyles } from './cardStyles';

export type CardProps = CardHeadingProps &
  Partial<CardCoverProps> & {
    description?: string;
    descriptionCustomComponent?: ReactNode;
    descriptionPost?: string;
    children?: ReactNode;
    /** Shown instead of the cover. */
    video?: string;
    videoType?: string;
    submit?: boolean;
    submitLabel?: string;
    submitDisabled?: boolean;
    buttonIconName?: string;
    /**
     * Of the submit button; a tap on the body runs `onCardPress`.
     */
    onPress?: () => void;
    onCardPress?: () => void;
    onLongPress?: () => void;
    /**
     * Turns off taps and long presses on the body; the submit button obeys `submitDisabled` alone.
     */
    disabled?: boolean;
    /** Fills a screen of its own and scrolls. */
    fullScreen?: boolean;
    /**
     * Matters only with `fullScreen`, where it leaves out the `flex-start` alignment.
     */
    isFullWidth?: boolean;
    autoHeight?: boolean;
    disableMinHeight?: boolean;
    containerStyle?: StyleProp<ViewStyle>;
  };

/** The general content card. */
export function Card(props: CardProps) {
  const { cover, video, videoType = '', fullScreen = false } = props;
  // A shown card does not shrink under the reader.
  const keepsHeight = !fullScreen && !props.disableMinHeight && !props.autoHeight;
  // 0 until the first layout, so nothing is forced at first. A card drawn 180 high whose text then
  // needs only 120 stays at 180; one that comes to need 240 grows, and 240 is the new minimum.
  const [lastHeight, setLastHeight] = useState(0);
  // A video wins over a cover. With neither, `isCoverBeside` changes nothing and the texts keep
  // the normal column.
  const hasCover = !!cover && !video;
  const isBeside = !!props.isCoverBeside && (hasCover || !!video);
  const content = (
    <>
      {hasCover && <CardCover {...props} cover={cover} />}
      {!!video && (
        <VideoPlayer
          src={video}
          type={videoType}
          fullScreen={fullScreen}
          doNotHandleOrientation
          {...(isBeside && VIDEO_BESIDE)}
        />
      )}
      <View style={isBeside && styles.besideCover}>
        <Content {...props} />
        {props.submit && <Submit {...props} />}
      </View>
    </>
  );
  // `containerStyle` stands last, so it can override everything before it, the minimum height
  // included. A card with a video is not measured and takes the fixed minimum.
  return (
    <View
      onLayout={
        keepsHeight && !video
          ? ({ nativeEvent }) => setLastHeight(nativeEvent.layout.height)
          : undefined
      }
      style={[
        cardStyles.card,
        isBeside && styles.row,
        fullScreen && styles.fullScreen,
        fullScreen && !props.isFullWidth && styles.atStart,
        keepsHeight && { minHeight: video ? LEAST_HEIGHT : lastHeight },
        props.containerStyle,
      ]}
    >
      {fullScreen ? <ScrollView>{content}</ScrollView> : content}
    </View>
  );
}

/** With a video. */
const LEAST_HEIGHT = 100;

/** As high as most short messages, and wide enough to watch. */
const VIDEO_BESIDE = {
  width: 256,
  height: 144,
  containerStyle: { borderTopRightRadius: 0, borderBottomLeftRadius: radii.s },
} as const;

function Content(props: CardProps) {
  const { description, descriptionPost, children, descriptionCustomComponent } = props;
  const takesTaps = !props.disabled && !props.fullScreen;
  const onPress = takesTaps ? props.onCardPress : undefined;
  // Custom content counts as controls whatever is in it. The title then gets the press handler
  // too, and the value set after the spread replaces an `onTitlePress` from the caller.
  const holdsControls = !!descriptionCustomComponent || !!children;
  return (
    <CardBody
      onPress={onPress}
      onLongPress={takesTaps ? props.onLongPress : undefined}
      holdsControls={holdsControls}
    >
      <CardHeading {...props} onTitlePress={holdsControls ? onPress : undefined} />
      {!!description && <MediumText text={description} style={cardStyles.description} />}
      {descriptionCustomComponent}
      {!!descriptionPost && <MediumText text={descriptionPost} style={cardStyles.description} />}
      {children}
    </CardBody>
  );
}

function Submit(props: CardProps) {
  // The caller's handler is wrapped so that it runs without the touch event as an argument.
  return (
    <View style={styles.submit} aria-live="polite">
      <ButtonWithLeftIcon
        title={props.submitLabel ?? ''}
        disabled={props.submitDisabled}
        iconName={props.buttonIconName}
        iconColor={Palette.BLACK_87}
        iconContainerSameBackgroundColor
        onPress={() => props.onPress?.()}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  fullScreen: { flex: 1, boxShadow: 'none' },
  atStart: { alignSelf: 'flex-start' },
  row: { flexDirection: 'row' },
  besideCover: { flex: 1 },
  submit: { paddingHorizontal: 16, paddingBottom: 16 },
});
