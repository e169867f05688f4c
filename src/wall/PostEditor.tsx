/*
 * Offers the screen on which a post's text and picture are edited. `usePostDraft` holds the state
 * and the actions, and the components here only bind them to inputs. A picture goes from the
 * source menu through the cropper to `uploadPicture`, or is dropped when cropping is cancelled;
 * the second button sends the draft.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { useCloseScreen } from '../app/hooks/useCloseScreen';
import { useRouteParams } from '../app/hooks/useRouteParams';
import { store } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { DefaultButton } from '../components/buttons/DefaultButton';
import { MenuButton } from '../components/buttons/MenuButton';
import { useNavigationModalOptions } from '../components/header/useNavigationModalOptions';
import { ImageCropper } from '../components/inputs/ImageCropper';
import { BusyOverlay } from '../components/screen/BusyOverlay';
import { Container } from '../components/screen/Container';
import { DismissKeyboard } from '../components/screen/DismissKeyboard';
import { radii, readableColumn, spacing } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';
import { textStyles } from '../components/theme/textStyles';
import { useTheme } from '../components/theme/ThemeProvider';
import { MultilineInput } from '../platform/screen/MultilineInput';
import { PostImagePreview } from './PostImagePreview';
import { usePostDraft, type PostDraft } from './usePostDraft';
import { getPost } from './wallSelectors';

/**
 * Text keys in the order in which the menu lists them, cancel first. `draft.choosePicture` handles
 * the choice, so a change of this order has to be matched there.
 */
const SOURCES = ['cancel', 'profileTakePhoto', 'profileSelectPhoto'];

/**
 * Text or picture alone is enough to send: three spaces without a picture keep the button
 * disabled, while a picture without text enables it. The destructive index of -1 matches no
 * option, so none is marked. Opening the menu dismisses the keyboard first.
 */
function Buttons({ draft, isNew }: { draft: PostDraft; isNew: boolean }) {
  const { contrast } = useTheme().colors;
  const photo = draft.image ? 'socialWallPostEditPhotoButton' : 'socialWallPostAddPhotoButton';
  return (
    <View style={styles.buttons}>
      <MenuButton
        asDefaultButton
        buttonIcon="camera-outline"
        buttonIconType="material-community"
        color={contrast}
        title={translate(photo)}
        options={SOURCES.map((key) => translate(key))}
        destructiveButtonIndex={-1}
        onButtonPress={Keyboard.dismiss}
        handleOptionPress={draft.choosePicture}
      />
      <DefaultButton
        filled
        rounded
        tintColor={contrast}
        title={translate(isNew ? 'socialWallPostAddButton' : 'socialWallPostEditButton')}
        disabled={!draft.message.trim() && !draft.image}
        onPress={draft.send}
      />
    </View>
  );
}

/** Writes a new post, or changes one of the member's own. */
export function PostEditor() {
  const { editPostId, title = '' } = useRouteParams<'PostEditor'>();
  // What others do with the post meanwhile must not touch what is being typed.
  const [post] = useState(() => getPost(store.getState(), editPostId));
  // `post` is undefined when the store holds none for `editPostId`. The draft then starts without
  // a post, and the button carries the label for adding. The hook also receives the function that
  // closes this screen.
  const draft = usePostDraft(post, useCloseScreen());
  useNavigationModalOptions({ title });
  // Passing `onRemove` gives the picture a delete button in place of the full screen view. The
  // cropper needs a string even while nothing is picked, hence the fallback for its uri. The
  // overlay comes last so that it lies over the page while the draft is busy.
  return (
    <Container navBarColor={Palette.WHITE} backgroundColor={Palette.WHITE}>
      <DismissKeyboard contentContainerStyle={styles.page}>
        <PostImagePreview source={draft.image} preview onRemove={draft.removePicture} />
        <MultilineInput
          autoFocus
          value={draft.message}
          onChangeText={draft.setMessage}
          aria-label={translate('socialWallPostPlaceholder')}
          style={[textStyles.mediumText, styles.text]}
        />
        <Buttons draft={draft} isNew={!post} />
      </DismissKeyboard>
      <ImageCropper
        withModal
        modalIsVisible={draft.isCropping}
        imageUri={draft.picked?.uri ?? ''}
        keepAspectRatio={false}
        onImageCropped={draft.uploadPicture}
        onCancel={draft.dropPicture}
      />
      {draft.isBusy && <BusyOverlay />}
    </Container>
  );
}

/**
 * Without `textAlignVertical` Android would centre the text vertically in the tall field. The
 * buttons wrap onto a second row when their translated titles do not fit side by side.
 */
const styles = StyleSheet.create({
  page: { ...readableColumn, gap: spacing.l, padding: spacing.l },
  text: {
    minHeight: 120,
    padding: spacing.m,
    borderWidth: 1,
    borderColor: Palette.GRAY1,
    borderRadius: radii.m,
    textAlignVertical: 'top',
  },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    gap: spacing.m,
  },
});
