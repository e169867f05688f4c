/*
 * Guards an app's single event: it dispatches the event's restriction, then shows a password form
 * or the general onboarding. In the form a matching password leads to the terms, if the event has
 * them enabled, and from there to sign-in or out of the screen. Two callbacks from the route
 * params report progress, one when the password matches and one when nothing more is required.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'react-redux';

import { AUTH_CONTEXT } from '../../app/authSteps';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { NavigationService } from '../../app/NavigationService';
import type { AppStore } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { isSecret } from '../../app/texts/validation';
import { TermsModal } from '../../components/prompts/TermsModal';
import { useTheme } from '../../components/theme/ThemeProvider';
import { getNeedsSignIn } from '../../content/singleEvent';
import { openAuthStep } from '../../links/openAuthStep';
import { RESTRICTIONS } from '../authState';
import { setEventInstallContext } from '../gateActions';
import { AuthLayer } from './AuthLayer';
import { OnBoarding } from './OnBoarding';

/** What stands before the event of an app for one event: password, terms, sign-in. */
export function SingleEventRestriction() {
  const { event = {}, isPasswordContext } = useRouteParams<'AuthMainScreen'>();
  const { id, attendingOnly } = event;
  const { dispatch } = useStore() as AppStore;
  // Depends on id and attendingOnly, not on the event, whose default is a new object at each
  // render and would restart the effect. Without an id nothing is dispatched.
  useEffect(() => {
    const { ATTENDEE, EVENT_INSTALLATION_CONTEXT } = RESTRICTIONS;
    const restrictionType = attendingOnly ? ATTENDEE : EVENT_INSTALLATION_CONTEXT;
    if (id) void dispatch(setEventInstallContext({ id, restrictionType }));
  }, [dispatch, id, attendingOnly]);
  return isPasswordContext ? <EventPassword /> : <OnBoarding />;
}

function EventPassword() {
  const params = useRouteParams<'AuthMainScreen'>();
  const { event = {}, onPasswordCompleted, onRequirementsCompleted } = params;
  const { getState } = useStore() as AppStore;
  const { primary } = useTheme().colors;
  const [password, setPassword] = useState('');
  const [error, setError] = useState('');
  const [asksForTerms, setAsksForTerms] = useState(false);
  const [hasAccepted, setHasAccepted] = useState(false);

  const goOn = () => {
    // Read from the store at the time of the call, so it does not rely on what the last render
    // saw. The params passed on hold no isPasswordContext, the flag that selects this form.
    if (getNeedsSignIn(getState())) openAuthStep(AUTH_CONTEXT.SINGLE_EVENT_ONBOARDING, { event });
    else {
      // Pops before calling back, so a navigation done in the callback comes after the pop.
      NavigationService.pop();
      onRequirementsCompleted?.();
    }
  };
  const check = () => {
    // The keyboard's submit arrives here as well, past the disabled state of the button.
    if (!password) return;
    if (!isSecret(password, event.hiddenPassword ?? '')) {
      setError(translate('eventIncorrectPasswordTitle'));
      return;
    }
    // Runs before the terms are shown, so it reports a matching password and says nothing about
    // consent.
    onPasswordCompleted?.();
    if (event.termsEnabled) setAsksForTerms(true);
    else goOn();
  };
  // Notes the answer and hides the modal; goOn waits for onModalHide, so navigation does not start
  // under an open modal. After a refusal hasAccepted is false, the form stays with its password,
  // and it can be submitted again.
  const close = (accepts: boolean) => {
    setHasAccepted(accepts);
    setAsksForTerms(false);
  };
  return (
    <AuthLayer
      title={translate('eventPasswordRequiredTitle')}
      subtitle={translate('passwordRequiredMessage')}
      inputs={[
        {
          label: 'Password',
          type: 'password',
          autoFocus: true,
          autoComplete: 'off',
          returnKeyType: 'done',
          enablesReturnKeyAutomatically: true,
          value: password,
          error,
          onChangeText: (text) => {
            setPassword(text);
            setError('');
          },
          onSubmitEditing: check,
        },
      ]}
      submit={{
        label: translate('eventPasswordConfirmButton'),
        disabled: !password,
        onPress: check,
      }}
    >
      <TermsModal
        isVisible={asksForTerms}
        termUrl={event.terms?.termUrl}
        tintColor={primary}
        onAcceptPress={() => close(true)}
        onCancelPress={() => close(false)}
        onModalHide={() => hasAccepted && goOn()}
      />
    </AuthLayer>
  );
}
