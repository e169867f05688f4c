/*
 * Leads the user through deleting the account: typing a mailed code, confirming, and a closing
 * screen. The parent holds the step and one request runner, which the first step borrows to send
 * and check codes and the parent uses for the deletion itself. Steps only go forward, each after
 * its request has succeeded, so a failure leaves the user where they are. Once the account is
 * gone, the ways out that remain dismiss the whole stack.
 */
import { useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useBusy } from '../../app/hooks/useBusy';
import { useTimeout } from '../../app/hooks/useTimeout';
import { NavigationService } from '../../app/NavigationService';
import { failureTeller } from '../../app/requests/tellFailure';
import { translate } from '../../app/texts/TranslationService';
import { openSignIn } from '../../app/openSignIn';
import { ButtonWithLeftIcon } from '../../components/buttons/ButtonWithLeftIcon';
import { Touchable } from '../../components/buttons/Touchable';
import { HeaderButton, HeaderSide } from '../../components/header/HeaderIcons';
import { useNavigationModalOptions } from '../../components/header/useNavigationModalOptions';
import { Icon } from '../../components/icons/Icon';
import { Container } from '../../components/screen/Container';
import { DismissKeyboard } from '../../components/screen/DismissKeyboard';
import { LargeText, MediumText, SmallText, XLargeText } from '../../components/text/texts';
import { getReadableColor } from '../../components/theme/colors';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { showAlert } from '../../platform/dialogs/dialog';
import { onBackKey } from '../../platform/screen/backKey';
import { profileApi } from '../../profile/profileApi';
import { getCurrentUser } from '../authState';
import { logoutUser } from '../sessionActions';
import { useMustSignIn } from '../useMustSignIn';
import { CODE_LENGTH, CodeInput } from './CodeInput';

type Step = 'check_password' | 'delete_confirmation' | 'account_deleted';

/**
 * Pops this screen alone, which suits cancelling: the account still exists, and so do the screens
 * beneath.
 */
const close = () => NavigationService.pop();

/** The screens below are those of the account. */
const leave = () => NavigationService.dismissEntireStack();

/** Runs one request at a time; the user learns of every failure. */
function useRequests() {
  const { isBusy, whileBusy } = useBusy();
  // A throw skips the rest of the request and lands in this catch, so callers need none of their
  // own. That is why steps and flags that depend on success are set inside the request, after its
  // await. `failureTeller()` is called when the request starts, not when it fails.
  const run = (request: () => Promise<unknown>) =>
    whileBusy(() => request().catch(failureTeller()));
  return { isBusy, run };
}

/**
 * On the closing step the left icon and the gesture are off, and a close button on the right calls
 * `leave` instead. Before that step, spreading `false` adds nothing, so `headerRightCustom` isn't
 * even present.
 */
function useDeletionHeader(step: Step) {
  const isOver = step === 'account_deleted';
  useNavigationModalOptions({
    title: isOver ? '' : translate('profileDeleteAccount'),
    hideLeftIcon: isOver,
    gestureEnabled: !isOver,
    ...(isOver && {
      headerRightCustom: (
        <HeaderSide side="right" endsWithButton>
          <HeaderButton name="close" color={Palette.BLACK_87} onPress={leave} />
        </HeaderSide>
      ),
    }),
  });
}

/** Deletes the signed-in user's account, for whoever can read its mails. */
export function DeleteAccount() {
  const [step, setStep] = useState<Step>('check_password');
  const dispatch = useAppDispatch();
  const requests = useRequests();
  useDeletionHeader(step);
  const deleteAccount = () =>
    requests.run(async () => {
      await profileApi.deleteAccount();
      // Reached only once the backend has accepted the deletion: a failure above keeps both the
      // session and the confirmation step. The logout isn't awaited, so the closing screen doesn't
      // depend on how long it takes.
      void dispatch(logoutUser({ isOver: true }));
      setStep('account_deleted');
    });
  return (
    <Container navBarColor={Palette.WHITE} backgroundColor={Palette.WHITE}>
      <DismissKeyboard contentContainerStyle={styles.page}>
        {step === 'check_password' && (
          <EnterCode {...requests} onConfirmed={() => setStep('delete_confirmation')} />
        )}
        {step === 'delete_confirmation' && (
          <Outcome
            icon="delete-forever"
            color={Palette.RED_8}
            text="profileDeleteAccountConfirmation"
          >
            <Button title="cancel" onPress={close} />
            <Button
              title="profileDeleteAccountAction"
              color={Palette.RED_8}
              loading={requests.isBusy}
              onPress={() => void deleteAccount()}
            />
          </Outcome>
        )}
        {step === 'account_deleted' && <Deleted />}
      </DismissKeyboard>
    </Container>
  );
}

type ButtonProps = {
  title: string;
  color?: string;
  loading?: boolean;
  disabled?: boolean;
  onPress: () => void;
};

/**
 * Takes the key of a text, not the text itself, as `Outcome` does too. The shared style gives
 * buttons in one row equal widths.
 */
const Button = ({ title, color, ...others }: ButtonProps) => (
  <ButtonWithLeftIcon
    {...others}
    title={translate(title)}
    bgColor={color}
    containerStyle={styles.button}
  />
);

/** Each code goes out by mail: nobody needs two at once. */
const RESEND_DELAY = 3000;

/**
 * Derived from the hook, so that what the parent spreads into the step can't drift from what it
 * expects.
 */
type EnterCodeProps = ReturnType<typeof useRequests> & { onConfirmed: () => void };

function EnterCode({ isBusy, run, onConfirmed }: EnterCodeProps) {
  const { email } = useSelector(getCurrentUser);
  const { primary = '' } = useTheme().colors;
  const [code, setCode] = useState('');
  const [isWrong, setIsWrong] = useState(false);
  // Starts true because mounting already asks for a mail: the resend link opens after 3000 ms at
  // the earliest, and later if that request is still running.
  const [hasJustSent, setHasJustSent] = useState(true);
  // The delay is null while no mail has just been sent, and a resend sets it again, so this one
  // hook times every new mail.
  useTimeout(() => setHasJustSent(false), hasJustSent ? RESEND_DELAY : null);
  // Hides the line that says where the code went if the first mail fails; a later resend that
  // succeeds brings it back.
  const [hasCode, setHasCode] = useState(true);
  // `run` is a new function at each render of the parent. As a dependency of the effect below it
  // would send another mail each time; an effect event calls the latest one without being listed.
  const send = useEffectEvent(
    () =>
      void run(async () => {
        // Noted here for the screen, then thrown again so that `run` still tells the user.
        await profileApi.getDeleteAccountCode().catch((error) => {
          setHasCode(false);
          throw error;
        });
      }),
  );
  useEffect(() => send(), []);
  const resend = () =>
    run(async () => {
      // Set before the request, so the delay counts from the press and applies after a failure
      // too. `hasCode` waits for success: if a resend fails, the line about an earlier mail stays
      // as it was.
      setHasJustSent(true);
      await profileApi.getDeleteAccountCode();
      setHasCode(true);
      showAlert(withEmail('profileDeleteAccountVerificationResend', email));
    });
  const check = () =>
    run(async () => {
      // The backend takes a number.
      const { isMatch } = await profileApi.verifyDeleteAccountCode({ code: Number(code) });
      // An answer without `isMatch` counts as a wrong code, not as a confirmation. A request that
      // fails reaches neither branch, so the code isn't marked wrong for it.
      if (isMatch === true) onConfirmed();
      else setIsWrong(true);
    });
  const isComplete = code.length === CODE_LENGTH;
  const isWaiting = isBusy || hasJustSent;
  return (
    <View style={styles.column}>
      <XLargeText role="heading" text={translate('profileDeleteAccountTitle')} />
      {hasCode && (
        <LargeText text={withEmail('profileDeleteAccountBodyOne', email)} style={styles.centred} />
      )}
      <LargeText text={translate('profileDeleteAccountBodyTwo')} style={styles.centred} />
      <CodeInput
        label={translate('profileDeleteAccountBodyTwo')}
        value={code}
        isWrong={isWrong}
        onChange={(text) => {
          // Any change lifts the error text and the block on the next button. `CodeInput` comes
          // through here as well, with an empty text, when it gains focus after a wrong code.
          setCode(text);
          setIsWrong(false);
        }}
        onSubmit={() => isComplete && void check()}
      />
      {isWrong && (
        <SmallText
          role="alert"
          text={translate('profileDeleteAccountCodeError')}
          style={{ color: Palette.RED_8 }}
        />
      )}
      <View style={styles.resend}>
        <MediumText text={translate('profileDeleteAccountBodyThree')} style={styles.centred} />
        <Touchable disabled={isWaiting} onPress={() => void resend()} style={styles.link}>
          <MediumText
            text={translate('profileDeleteAccountBodyResendLink')}
            style={{ color: isWaiting ? Palette.BLACK_54 : getReadableColor(primary) }}
          />
        </Touchable>
      </View>
      <View style={styles.buttons}>
        <Button title="cancel" onPress={close} />
        <Button
          title="profileDeleteAccountNext"
          color={primary}
          disabled={isBusy || !isComplete || isWrong}
          onPress={() => void check()}
        />
      </View>
    </View>
  );
}

/**
 * A function as replacement keeps the address literal: in a plain string, `$&` would be read as a
 * pattern and put `__email__` back in.
 */
const withEmail = (key: string, email: string) => translate(key).replace('__email__', () => email);

type OutcomeProps = { icon: string; color?: string; text: string; children: ReactNode };

const Outcome = ({ icon, color, text, children }: OutcomeProps) => (
  <View style={styles.column}>
    <View style={[styles.badge, { backgroundColor: color }]}>
      <Icon customIcon={icon === 'delete-forever'} name={icon} size={32} color={Palette.WHITE} />
    </View>
    <LargeText text={translate(text)} style={styles.centred} />
    <View style={styles.buttons}>{children}</View>
  </View>
);

function Deleted() {
  const { primary } = useTheme().colors;
  const mustSignIn = useMustSignIn();
  // The back key would bypass `leave`, as the header's left icon and the gesture would if they
  // weren't turned off. The effect hands on what `onBackKey` returns as its cleanup.
  useEffect(
    () =>
      onBackKey(() => {
        leave();
        return true;
      }),
    [],
  );
  // Leaves first: dismissing the entire stack after opening the sign-in could take that screen
  // away with it.
  const signIn = () => {
    leave();
    openSignIn();
  };
  return (
    <Outcome icon="check" color={primary} text="profileDeleteAccountSuccess">
      {!mustSignIn && <Button title="profileDeleteAccountConfirmedBack" onPress={leave} />}
      <Button title="signInButton" color={primary} onPress={signIn} />
    </Outcome>
  );
}

const styles = StyleSheet.create({
  page: { padding: spacing.l, paddingTop: 64 },
  column: {
    width: '100%',
    maxWidth: 480,
    alignSelf: 'center',
    alignItems: 'center',
    gap: spacing.l,
  },
  // An address is one long word.
  centred: { maxWidth: '100%', textAlign: 'center' },
  resend: { alignItems: 'center' },
  link: { paddingVertical: spacing.s },
  buttons: { flexDirection: 'row', alignSelf: 'stretch', gap: spacing.m },
  button: { flex: 1 },
  badge: {
    width: 72,
    height: 72,
    borderRadius: 36,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
