/*
 * Shows the editor of the member's own profile once the full profile is known, and a loader until
 * then. The editor keeps the edited copy, the pictures and the count of refused saves together and
 * passes them down to the form and the cropper. Text, country and picture changes meet in one
 * profile object, which the save sends as a whole. As long as there are unsaved changes, the
 * header arrow and the back key ask before leaving.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { ActivityIndicator as Spinner, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { SIGNIN } from '../../app/constants';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRetry } from '../../app/hooks/useRetry';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { askToLeave, useTypedForm } from '../../app/typedForms';
import type { WithAuth } from '../../auth/authState';
import { HeaderButton, HeaderSide } from '../../components/header/HeaderIcons';
import { useNavigationModalOptions } from '../../components/header/useNavigationModalOptions';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { ImageAssets } from '../../components/images/ImageAssets';
import { PersonLayout, type PersonLayoutProps } from '../../components/people/PersonLayout';
import { Container } from '../../components/screen/Container';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { Palette } from '../../components/theme/palette';
import { onBackKey } from '../../platform/screen/backKey';
import type { EditedProfile } from '../editedProfile';
import { getIsProfileLoaded } from '../fullProfile';
import { goToAttendeeOrChatPermissions } from '../goToAttendeeOrChatPermissions';
import { getFullProfile, updateFullProfile } from '../profileActions';
import { getProfileLoading } from '../profileState';
import { useKnownConsents } from '../useKnownConsents';
import { useProfileAsked } from '../useProfileAsked';
import { EditorForm } from './EditorForm';
import { PictureCropper, useChosenPicture } from './PictureCropper';
import { findMissingFields } from './requiredFields';
import { useEditedProfile } from './useEditedProfile';
import { usePictureChanges } from './usePictureChanges';

const askToGoBack = () => askToLeave(NavigationService.goBack);

/**
 * Guards the ways out of the editor. All of them depend on hasChanges, so an untouched form can be
 * left without a question.
 */
function useEditorHeader(hasChanges: boolean) {
  useTypedForm(hasChanges);
  useFocusEffect(
    useCallback(() => {
      if (!hasChanges) return;
      // Active only while this screen has the focus, so the screens opened from the form keep
      // their own back key. The result is returned to serve as the cleanup.
      return onBackKey(() => {
        askToGoBack();
        // Marks the key as handled, so that the default step back does not happen behind the
        // question.
        return true;
      });
    }, [hasChanges]),
  );
  useNavigationModalOptions({
    title: translate('profileEditMyProfileScreenTitle'),
    headerLeft: () => (
      <HeaderSide side="left" endsWithButton>
        <HeaderButton
          name="arrow-back"
          color={Palette.BLACK_87}
          onPress={hasChanges ? askToGoBack : NavigationService.goBack}
        />
      </HeaderSide>
    ),
    // The usual icon there would close the editor without a question.
    headerRight: () => null,
    // So would a swipe.
    gestureEnabled: !hasChanges,
  });
}

/** The member's own profile, to be changed. */
export function ProfileEdit() {
  // The switch between the two parts: when a load succeeds, this turns true and the loader gives
  // way to the editor.
  const isLoaded = useSelector(getIsProfileLoaded);
  useProfileAsked();
  return (
    <Container backgroundColor={Palette.WHITE}>{isLoaded ? <Editor /> : <Loader />}</Container>
  );
}

/** A save sends the whole profile: with less than that known, it would empty the rest. */
function Loader() {
  // Starts as true, so the effect below sends the first request on mount. Once it has ended
  // without a loaded profile, the notice with the refresh takes over.
  const [isLoading, setIsLoading] = useState(true);
  const dispatch = useAppDispatch();
  useNavigationModalOptions({ title: translate('profileEditMyProfileScreenTitle') });
  useEffect(() => {
    if (isLoading) void dispatch(getFullProfile(true)).then(() => setIsLoading(false));
  }, [dispatch, isLoading]);
  // Retrying only sets the flag and leaves the request to the effect. A call during a running load
  // changes nothing and so starts no second request.
  const load = () => setIsLoading(true);
  useRetry(!isLoading, load);
  return isLoading ? <ActivityIndicator /> : <NotLoaded onRefresh={load} />;
}

const getLockedFields = ({ auth }: WithAuth) =>
  auth.externalLoggedIn ? auth.userData.importedFields : NONE;
/**
 * One shared array, because a new one from the selector each time would look like a change to
 * useSelector and render the editor again.
 */
const NONE: string[] = [];

/**
 * Mounted only with a loaded profile, so the edited copy can start from complete data.
 */
function Editor() {
  const { context } = useRouteParams<'ProfileEdit'>();
  useKnownConsents(context === SIGNIN);
  const { profile, change, hasChanges } = useEditedProfile();
  // The imported fields may be missing from the record even after a login outside; then nothing is
  // locked.
  const lockedFields = useSelector(getLockedFields) ?? NONE;
  const isBusy = useSelector(getProfileLoading);
  // Serves two purposes: from 1 on, the missing fields are shown, and each further increase moves
  // the keyboard to the first of them again.
  const [refusals, setRefusals] = useState(0);
  const dispatch = useAppDispatch();
  const pictures = usePictureChanges(profile, change);
  // Removing needs no cropper, so it goes straight to the picture changes. A picked image waits
  // here until it is cut and is then uploaded.
  const chosen = useChosenPicture(profile, pictures.remove);
  useEditorHeader(hasChanges);

  // Worked out on each render, so an error disappears as soon as its field is filled in.
  const missingFields = findMissingFields(profile, lockedFields);
  // The order of the checks matters. Missing fields stop the save even when nothing was changed,
  // so a step of signing in cannot be passed with gaps. Changes are sent along with the context.
  // Without any, the editor just closes, or during signing in makes way for the next step.
  const save = () => {
    if (missingFields.length) return setRefusals(refusals + 1);
    if (hasChanges) return void dispatch(updateFullProfile(profile, context));
    if (context !== SIGNIN) return NavigationService.goBack();
    NavigationService.pop();
    goToAttendeeOrChatPermissions();
  };
  return (
    <>
      <PersonLayout
        {...picturesOf(profile)}
        editMode
        hideInfo
        onChangeAvatarPress={() => chosen.choose('tempAvatar')}
        onChangeCoverPress={() => chosen.choose('tempCover')}
      >
        <EditorForm
          profile={profile}
          onChange={change}
          missingFields={refusals ? missingFields : []}
          refusals={refusals}
          lockedFields={lockedFields}
          isSignIn={context === SIGNIN}
          isBusy={isBusy}
          onSave={save}
        />
      </PersonLayout>
      <PictureCropper {...chosen} onCropped={pictures.upload} />
      {isBusy && (
        <View style={styles.veil}>
          <Spinner size="large" color={Palette.WHITE} accessibilityLabel="Loading" />
        </View>
      )}
    </>
  );
}

/** The chosen pictures show before they are uploaded. */
function picturesOf({ tempAvatar, tempCover, coverUrl }: EditedProfile): PersonLayoutProps {
  // Only a picture that is uploading or uploaded has a local path. Kept and removed avatars both
  // give an empty one here; the status then tells whether the member's present avatar is shown.
  const avatar = 'localPath' in tempAvatar ? tempAvatar.localPath : '';
  // A newly cut cover goes before the one on record. With neither, the address is empty, so the
  // default image is used and is not treated as an address.
  const address = 'localPath' in tempCover ? tempCover.localPath : coverUrl;
  const cover = address || ImageAssets.defaultCover;
  return {
    usePersonalAvatar: tempAvatar.status === 'kept',
    ...{ avatar, avatarIsUri: !!avatar },
    cover: tempCover.status === 'removed' ? undefined : cover,
    coverIsUri: !!address,
  };
}

/**
 * The veil is rendered after the form and fills the same area, so it lies over the inputs while
 * the profile is busy.
 */
const styles = StyleSheet.create({
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
  },
});
