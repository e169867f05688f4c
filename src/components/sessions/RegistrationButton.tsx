/*
 * Shows whether the user is registered for a session and hands a press to useSessionRegistration.
 * While personal data syncs, a spinner takes the button's place in the same style, so the row
 * keeps its layout and no second press can come in.
 */
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { translate } from '../../app/texts/TranslationService';
import { getSync } from '../../personal/personalState';
import { SaveButton } from '../buttons/SaveButton';
import { ActivityIndicator } from '../icons/ActivityIndicator';
import { NO_SLOP, rowStyles } from '../rows/rowStyles';
import { useSessionRegistration } from './useSessionRegistration';

type RegistrationButtonProps = {
  id: string;
  isSaved: boolean;
  start?: string | null;
  registrationUrl: string;
};

/** Takes the place of the bookmark on sessions that need a registration. */
export function RegistrationButton(props: RegistrationButtonProps) {
  const { id, isSaved, start, registrationUrl } = props;
  const { handleSessionRegistration } = useSessionRegistration();
  const { loading } = useSelector(getSync);
  // The flag names no session, so each mounted button turns into a spinner. The hooks stand above
  // this return because their order must not change.
  if (loading) {
    return (
      <View style={rowStyles.save}>
        <ActivityIndicator />
      </View>
    );
  }
  // A press asks for the opposite of what is shown: with `isSaved` true, `shouldRegister` is
  // false.
  const press = () =>
    void handleSessionRegistration({ shouldRegister: !isSaved, registrationUrl, start, id });
  return (
    <SaveButton
      label={translate(isSaved ? 'registeredButton' : 'registerButton')}
      iconSaved="account"
      iconNotSaved="account-plus-outline"
      isChecked={isSaved}
      onPress={press}
      buttonStyle={rowStyles.save}
      hitSlop={NO_SLOP}
    />
  );
}
