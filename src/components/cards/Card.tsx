import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { ButtonWithLeftIcon } from '../buttons/ButtonWithLeftIcon';
import { Touchable } from '../buttons/Touchable';
import { MediumText } from '../text/texts';
import { Palette } from '../theme/palette';
import { VideoPlayer } from '../viewers/VideoPlayer';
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
    onPress?: () => void;
    onCardPress?: () => void;
    onLongPress?: () => void;
    disabled?: boolean;
    /** Fills a screen of its own and scrolls. */
    fullScreen?: boolean;
    isFullWidth?: boolean;
    autoHeight?: boolean;
    disableMinHeight?: boolean;
    containerStyle?: StyleProp<ViewStyle>;
  };

/** The general content card. */
export function Card(props: CardProps) {
  const { cover, video, videoType = '', fullScreen = false } = props;
  const [lastHeight, setLastHeight] = useState(0);
  const content = (
    <>
      {!!cover && !video && <CardCover {...props} cover={cover} />}
      {!!video && (
        <VideoPlayer src={video} type={videoType} fullScreen={fullScreen} doNotHandleOrientation />
      )}
      <CardBody {...props} />
    </>
  );
  return (
    <View
      onLayout={({ nativeEvent }) => setLastHeight(nativeEvent.layout.height)}
      style={[
        cardStyles.card,
        fullScreen && styles.fullScreen,
        fullScreen && !props.isFullWidth && styles.atStart,
        { minHeight: minHeightOf(props, lastHeight) },
        props.containerStyle,
      ]}
    >
      {fullScreen ? <ScrollView>{content}</ScrollView> : content}
    </View>
  );
}

// A shown card does not shrink under the reader.
function minHeightOf(props: CardProps, lastHeight: number): number | undefined {
  if (props.fullScreen || props.disableMinHeight || props.autoHeight) return undefined;
  return props.video ? 100 : lastHeight;
}

function CardBody(props: CardProps) {
  const { onCardPress, onLongPress, description, descriptionPost } = props;
  const takesTaps = !props.disabled && !props.fullScreen && (onCardPress || onLongPress);
  const content = (
    <>
      <CardHeading {...props} />
      {!!description && <MediumText text={description} style={cardStyles.description} />}
      {props.descriptionCustomComponent}
      {!!descriptionPost && <MediumText text={descriptionPost} style={cardStyles.description} />}
      {props.children}
    </>
  );
  return (
    <>
      {takesTaps ? (
        <Touchable
          // A button may hold no links, which rich content can have.
          role={props.descriptionCustomComponent || props.children ? 'group' : 'button'}
          onPress={onCardPress}
          onLongPress={onLongPress}
          style={cardStyles.body}
        >
          {content}
        </Touchable>
      ) : (
        <View style={cardStyles.body}>{content}</View>
      )}
      {props.submit && <Submit {...props} />}
    </>
  );
}

function Submit(props: CardProps) {
  return (
    <View style={styles.submit}>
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
  submit: { paddingHorizontal: 16, paddingBottom: 16 },
});
