/*
 * Leads a new member to a profile picture: choosing one, cropping it, and a closing screen with
 * the avatar. The chosen picture travels to the cropping step as the imageToCrop route param, and
 * the cropped uri is then dispatched together with it. The first two steps share one thunk for
 * leaving without a picture. The cropping step does not navigate after a save; it dispatches and
 * shows the profile's loading state.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { AUTH_CONTEXT } from '../../app/authSteps';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { screenInFront } from '../../app/screenInFront';
import type { AppThunk } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { ImageCropper } from '../../components/inputs/ImageCropper';
import { AvatarPravik } from '../../components/people/AvatarPravik';
import { getBlackOrWhiteCalculated } from '../../components/theme/colors';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { openAuthStep } from '../../links/openAuthStep';
import { goToAttendeeOrChatPermissions } from '../../profile/goToAttendeeOrChatPermissions';
import { choosePicture } from '../../profile/pictures/choosePicture';
import { addAvatar } from '../../profile/pictures/pictureActions';
import { croppedPicture } from '../../profile/pictures/pictureUpload';
import { getProfileLoading } from '../../profile/profileState';
import { getCurrentUser, getEventInstallContextId } from '../authState';
import { goOnToEvent } from '../gateActions';
import { AuthLayer } from './AuthLayer';

/** Leaves the picture for later. An event that waits for the sign-in is installed now. */
const skipPicture = (): AppThunk => (dispatch, getState) => {
  // Without a waiting event the member goes on just as the success screen does, so skipping and
  // finishing lead through the same function.
  if (!getEventInstallContextId(getState())) return goToAttendeeOrChatPermissions();
  // No event id is passed, unlike in the invite steps, which have one from their route.
  dispatch(goOnToEvent(screenInFront()));
};

/** Offers a new member to show a face. */
export function AddProfileImage() {
  const { primary = '' } = useTheme().colors;
  const dispatch = useAppDispatch();
  const title = translate('registerAddProfileImageTitle');
  const choose = () =>
    choosePicture({
      title: translate('notesSelectImageMessage'),
      // Picks three fields by name, so whatever else the picker reports stays out of the route
      // params.
      onPicked: ({ uri, fileName, type }) =>
        openAuthStep(AUTH_CONTEXT.ADJUST_PROFILE_IMAGE, { imageToCrop: { uri, fileName, type } }),
    });
  return (
    <AuthLayer
      title={title}
      subtitle={translate('registerAddProfileImageSubtitle')}
      links={[
        {
          label: translate('registerAddProfileImageSkip'),
          onPress: () => dispatch(skipPicture()),
        },
      ]}
    >
      <Touchable onPress={choose} aria-label={title} style={styles.place}>
        <View style={[styles.camera, { backgroundColor: primary }]}>
          <Icon
            type="material-community"
            name="camera"
            color={getBlackOrWhiteCalculated(primary)}
          />
        </View>
      </Touchable>
    </AuthLayer>
  );
}

/** Cuts the picture to a square, and saves it. */
export function AdjustProfileImage() {
  const { imageToCrop } = useRouteParams<'AuthMainScreen'>();
  const isSaving = useSelector(getProfileLoading);
  const dispatch = useAppDispatch();
  // With no picture in the params there is nothing to crop, so the step offers the choice again.
  // The test stands below the hooks, which have to run in the same order at each render.
  if (!imageToCrop) return <AddProfileImage />;
  // Of the cropper's result just the uri is used; the file name and type can come only from the
  // chosen picture.
  const save = (uri: string) => void dispatch(addAvatar(croppedPicture(imageToCrop, uri)));
  // Cancelling here leaves the picture for later, as the skip link does, and does not return to
  // the choice.
  return (
    <ImageCropper
      imageUri={imageToCrop.uri}
      submitLoading={isSaving}
      onImageCropped={({ uri }) => save(uri)}
      onCancel={() => dispatch(skipPicture())}
    />
  );
}

/**
 * Draws the avatar from the user in the store, not from the cropped file, so it depends on the
 * store holding the new picture by then.
 */
export function AdjustProfileImageSuccess() {
  const user = useSelector(getCurrentUser);
  return (
    <AuthLayer
      title={translate('registerAddProfileImageSuccessTitle')}
      subtitle={translate('registerAddProfileImageSuccessSubtitle')}
      submit={{
        label: translate('registerAddProfileImageSuccessContinue'),
        onPress: goToAttendeeOrChatPermissions,
      }}
    >
      <AvatarPravik userData={user} size={SIZE} containerStyle={styles.middle} />
    </AuthLayer>
  );
}

/**
 * Shared by the round place in the first step and the avatar in the last, so both are equally
 * large. The components above can use it because they read it when rendering, after the module has
 * loaded. The styles below read it while loading, so it has to stay above them.
 */
const SIZE = 104;

/**
 * Each radius is half its side, 52 of 104 and 24 of 48, which makes circles. The camera's circle
 * sits centred with 28 free on each side.
 */
const styles = StyleSheet.create({
  middle: { alignSelf: 'center' },
  place: {
    alignSelf: 'center',
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Palette.LIGHTGRAY4,
  },
  camera: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
