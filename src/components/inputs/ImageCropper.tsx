/*
 * Shows a picture with a crop frame, a crop button and a cancel button, either in place or inside
 * an overlay. The crop view is loaded on demand and reached through a ref: the button asks it to
 * save, and the resulting image goes to the caller. Failures of the view and of the saving end in
 * the same error alert. The component never closes itself, so the caller reacts to the callbacks.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { ErrorService } from '../../app/ErrorService';
import { useBusy } from '../../app/hooks/useBusy';
import { translate } from '../../app/texts/TranslationService';
import type { CroppedImage } from '../../platform/media/imageCrop';
import { Overlay } from '../../platform/dialogs/Overlay';
import { ButtonWithLeftIcon } from '../buttons/ButtonWithLeftIcon';
import { Touchable } from '../buttons/Touchable';
import { LargeText, XLargeText } from '../text/texts';
import { later } from '../later';
import { getReadableColor } from '../theme/colors';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';
import type { CropViewRef } from './CropView';

/**
 * The placeholder holds room in the card until the module has arrived. It may use the styles
 * declared further down because it runs only when rendered.
 */
const CropView = later(async () => (await import('./CropView')).default, {
  meanwhile: () => <View style={styles.waiting} />,
});

export type ImageCropperProps = {
  imageUri: string;
  onImageCropped: (image: CroppedImage) => void;
  onCancel: () => void;
  /**
   * Without this the card is drawn in place and modalIsVisible has no effect.
   */
  withModal?: boolean;
  modalIsVisible?: boolean;
  /** Holds the frame to `aspectRatio`. */
  keepAspectRatio?: boolean;
  aspectRatio?: { width: number; height: number };
  /**
   * For work of the caller that follows the crop; the button shows as loading during that and
   * during the crop itself.
   */
  submitLoading?: boolean;
};

/**
 * Kept outside the component so that the default ratio is the same object at each render.
 */
const SQUARE = { width: 1, height: 1 };
const QUALITY = 0.75;

/** Lets the user choose the part of a picture. The caller hides it and uploads the result. */
export function ImageCropper({ withModal, modalIsVisible = false, ...props }: ImageCropperProps) {
  if (!withModal) return <CropCard {...props} />;
  return (
    <Overlay
      visible={modalIsVisible}
      label={translate('cropImageTitle')}
      onRequestClose={props.onCancel}
    >
      <CropCard {...props} />
    </Overlay>
  );
}

function CropCard(props: ImageCropperProps) {
  // With neither ratio prop given, the frame is held to a square.
  const { imageUri, onImageCropped, onCancel, keepAspectRatio = true } = props;
  const { primary } = useTheme().colors;
  const view = useRef<CropViewRef>(null);
  const { isBusy, whileBusy } = useBusy();
  // Serves both the crop view's onError and a failed save. The alert is not waited for.
  const report = (error: unknown) =>
    void ErrorService.showErrorAlert({ error, context: 'crop image' });
  // Errors are caught inside, so the promise handed to whileBusy does not reject and the press
  // handler can ignore it.
  const crop = async () => {
    try {
      // The ref is empty until the crop view is mounted. A press before that gives no image, and
      // the caller is not called.
      const image = await view.current?.save(QUALITY);
      if (image) onImageCropped(image);
    } catch (error) {
      report(error);
    }
  };
  return (
    <View style={styles.card}>
      <XLargeText
        role="heading"
        aria-level={2}
        text={translate('cropImageTitle')}
        style={styles.title}
      />
      <LargeText text={translate('cropImageDescription')} />
      <CropView
        ref={view}
        imageUri={imageUri}
        keepAspectRatio={keepAspectRatio}
        aspectRatio={props.aspectRatio ?? SQUARE}
        sliderLabel={translate('cropImageTitle')}
        color={getReadableColor(primary)}
        onError={report}
      />
      <ButtonWithLeftIcon
        title={translate('messageCrop')}
        onPress={() => void whileBusy(crop)}
        bgColor={primary}
        loading={props.submitLoading || isBusy}
      />
      <Touchable onPress={onCancel} style={styles.cancel}>
        <LargeText text={translate('messageCancel')} style={{ color: getReadableColor(primary) }} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: spacing.m,
    padding: spacing.l,
    borderRadius: 8,
    backgroundColor: Palette.WHITE,
  },
  title: { textAlign: 'center' },
  waiting: { height: 230 + TOUCH_TARGET },
  cancel: { minHeight: TOUCH_TARGET, alignItems: 'center', justifyContent: 'center' },
});
