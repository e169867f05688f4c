/*
 * Shows a changed policy and takes the user's answer. The terms in the auth state say whether one
 * is due: during a sign-in the panel shows at once, otherwise it waits for its turn. Accepting
 * dispatches the version, declining asks once more and then signs out. The panel keeps no state of
 * its own, so neither button closes it directly; it goes when the terms are no longer due or its
 * turn ends.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { SIGNIN } from '../app/constants';
import { readDate } from '../app/dates/deviceTime';
import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { getDateTimeSettingsSelector } from '../app/selectors';
import { translate } from '../app/texts/TranslationService';
import { useTurn } from '../app/turns/useTurn';
import { DefaultButton } from '../components/buttons/DefaultButton';
import { HTMLWrapper as HTML } from '../components/html/HtmlWrapper';
import { ModalPanel } from '../components/prompts/ModalPanel';
import { PromptButtons } from '../components/prompts/PromptButtons';
import { PromptText } from '../components/prompts/PromptText';
import { MediumText, SmallText } from '../components/text/texts';
import { spacing } from '../components/theme/layout';
import { showAlert } from '../platform/dialogs/dialog';
import { tryToOpenUrl } from '../platform/pages/tryToOpenUrl';
import type { WithAuth } from './authState';
import { logoutUser } from './sessionActions';
import { updateUserPolicy } from './settingsActions';

const getTerms = ({ auth }: WithAuth) => auth.terms;

/** Stands over everything until the user has accepted a new policy, or has signed out. */
export function PrivacyPolicy() {
  const terms = useSelector(getTerms);
  const { dayMonthYearDateFormat } = useSelector(getDateTimeSettingsSelector);
  const dispatch = useAppDispatch();
  // The default applies only to an undefined version; this number is what accepting sends.
  const { url, version = 1, context, whatChanged, updatedAt, loading } = terms;
  const isDue = terms.newVersionModalVisible;
  // A sign-in that asks for it waits for the answer.
  const isSigningIn = context === SIGNIN;
  // During a sign-in the hook gets false and stays out of the queue: no turn comes while the
  // sign-in's stack is open, so waiting for one would block both. The panel then shows through the
  // second half of `isVisible`.
  const hasTurn = useTurn('policy', isDue && !isSigningIn);
  // Nothing changes in the store before the destructive button is pressed. Cancelling has no
  // handler, so the policy is still due and still has to be answered.
  const decline = () =>
    showAlert(translate('termsDeclineWarningTitle'), translate('termsDeclineWarningMessage'), [
      {
        text: translate('termsDeclineWarningTitle'),
        style: 'destructive',
        onPress: () => void dispatch(logoutUser()),
      },
      { text: translate('termsDeclineWarningCancelButton'), style: 'cancel' },
    ]);
  // The date and the changes are left out when empty. Their `!!` matters: a bare empty string as a
  // child of a view is an error in React Native.
  return (
    <ModalPanel isVisible={hasTurn || (isDue && isSigningIn)} label={translate('termsTitle')}>
      {/* The prompt comes by itself: the focus stands on its text, not on its first button. */}
      <View tabIndex={-1}>
        <PromptText title={translate('termsTitle')} text={translate('termsUpdatedTermsMessage')} />
      </View>
      {!!updatedAt && (
        <SmallText
          withOpacity
          text={`${translate('termsUpdatedAtPrefix')} ${readDate(updatedAt).format(dayMonthYearDateFormat)}`}
          style={styles.part}
        />
      )}
      {!!whatChanged && (
        <>
          <MediumText text={translate('termsUpdatedWhatChanged')} style={styles.part} />
          <HTML html={whatChanged} />
        </>
      )}
      <DefaultButton
        noBorder
        type="clear"
        icon="open-in-new"
        title={translate('termsViewFullPrivacyButtonTitle')}
        onPress={() => tryToOpenUrl(url)}
        containerStyle={styles.part}
        buttonStyle={styles.link}
      />
      <PromptButtons
        buttons={[
          { title: translate('termsDeclineButtonTitle'), onPress: decline },
          {
            title: translate('termsContinueButtonTitle'),
            kind: 'main',
            props: { disabled: loading },
            // `loading` disables this button alone, against accepting twice; declining stays
            // possible meanwhile.
            onPress: () => void dispatch(updateUserPolicy(version)),
          },
        ]}
      />
    </ModalPanel>
  );
}

const styles = StyleSheet.create({
  part: { marginTop: spacing.m },
  link: { paddingHorizontal: 0 },
});
