/*
 * Two privacy questions share one layout and differ in the texts, picture, setting and context
 * they pass to it. Accepting and declining both dispatch an update, so a refusal is saved just as
 * a consent is. The store's loading flag comes back to the accept button while the update runs.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { AUTH_CONTEXT } from '../../app/authSteps';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { translate } from '../../app/texts/TranslationService';
import { Image } from '../../components/images/Image';
import { ImageAssets } from '../../components/images/ImageAssets';
import { radii } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { updateUserSettings } from '../../profile/userSettingsActions';
import { getUserSettings } from '../../profile/userSettingsState';
import { AuthLayer } from './AuthLayer';

const { ALLOW_VISIBILITY_IN_ATTENDEE_LIST, ALLOW_CHATS_AND_APPOINTMENTS } = AUTH_CONTEXT;

export const AllowVisibilityAttendeeList = () => (
  <Consent
    texts="attendeeListPrivacy"
    picture="allowVisibilityAttendeeList"
    setting="profileVisible"
    context={ALLOW_VISIBILITY_IN_ATTENDEE_LIST}
  />
);

export const AllowChatsAndAppointments = () => (
  <Consent
    texts="allowNewChatsPrivacy"
    picture="allowChatsAndAppointments"
    setting="chatAvailable"
    context={ALLOW_CHATS_AND_APPOINTMENTS}
  />
);

/**
 * With texts set to attendeeListPrivacy, the keys end in Title, Subtitle, Accept and Decline; a
 * new question needs all four.
 */
type ConsentProps = {
  /** How the keys of its texts begin. */
  texts: string;
  /**
   * Also the key into ImageAssets, so a new name needs an image there.
   */
  picture: 'allowVisibilityAttendeeList' | 'allowChatsAndAppointments';
  /**
   * Becomes the key of the update: declining with chatAvailable dispatches { chatAvailable: false
   * } and names no other setting.
   */
  setting: 'profileVisible' | 'chatAvailable';
  context: string;
};

/** Asks one question about the member's privacy, and saves the answer at once. */
function Consent({ texts, picture, setting, context }: ConsentProps) {
  const { updateLoading } = useSelector(getUserSettings);
  const dispatch = useAppDispatch();
  const answer = (yes: boolean) => void dispatch(updateUserSettings({ [setting]: yes }, context));
  return (
    <AuthLayer
      title={translate(`${texts}Title`)}
      subtitle={translate(`${texts}Subtitle`)}
      submit={{
        label: translate(`${texts}Accept`),
        onPress: () => answer(true),
        isLoading: updateLoading,
      }}
      links={[{ label: translate(`${texts}Decline`), onPress: () => answer(false) }]}
    >
      <View style={styles.box}>
        <Image source={ImageAssets[picture]} resizeMode="contain" style={styles.picture} />
      </View>
    </AuthLayer>
  );
}

/**
 * The picture is 184 high in a box of 200 and is pushed to the end, so it stands on the bottom
 * edge with 16 free above it.
 */
const styles = StyleSheet.create({
  box: {
    height: 200,
    alignItems: 'center',
    justifyContent: 'flex-end',
    borderRadius: radii.m,
    backgroundColor: Palette.LIGHTGRAY4,
  },
  picture: { width: 174, height: 184 },
});
