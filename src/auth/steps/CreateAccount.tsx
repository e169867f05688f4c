/*
 * Collects the details of a new account and sends them off. CreateAccount holds the typed values
 * and the errors, while Fields draws the inputs from the FIELDS table and reports each change back
 * up. Submitting checks the whole table first and dispatches only when no error is found; from
 * then on the store tells how the request fares. The e-mail address is not asked for here but
 * arrives with the route.
 */
import { useEffect, useRef, useState, type RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { getPasswordValidation } from '../../app/texts/passwordRules';
import { translate } from '../../app/texts/TranslationService';
import { checkIfStringNotEmpty } from '../../app/texts/validation';
import type { FloatTextInputProps } from '../../components/inputs/floatFields';
import { FloatTextInput, type FieldRef } from '../../components/inputs/FloatTextInput';
import { spacing } from '../../components/theme/layout';
import { useIsTight } from '../../components/theme/useIsTight';
import { getAuth } from '../authState';
import { verifyPolicyVersion } from '../settingsActions';
import { createAccount, type NewAccount } from '../signIn/accountActions';
import { NEW_PASSWORD } from './authFields';
import { AuthLayer } from './AuthLayer';
import { useOwnError } from './requestError';

type FieldName = 'firstName' | 'lastName' | 'password' | 'jobTitle' | 'companyName';
/**
 * A missing entry and an undefined or empty one mean the same: nothing is wrong with that field.
 */
type Errors = Partial<Record<FieldName, string>>;

const EMPTY: NewAccount = {
  email: '',
  firstName: '',
  lastName: '',
  password: '',
  jobTitle: '',
  companyName: '',
  eventId: '',
};

type Field = Partial<FloatTextInputProps> & { name: FieldName; label: string };

/**
 * The order counts twice: the first two entries share the row of names, and the keyboard's key
 * moves the focus to the entry that follows. The labels are keys, translated when the field is
 * drawn.
 */
const FIELDS: Field[] = [
  { name: 'firstName', label: 'createAccountFirstNameTitle', autoComplete: 'given-name' },
  { name: 'lastName', label: 'createAccountLastNameTitle', autoComplete: 'family-name' },
  { name: 'password', label: 'createAccountPasswordTitle', ...NEW_PASSWORD },
  { name: 'jobTitle', label: 'profileJobTitle', autoComplete: 'organization-title' },
  { name: 'companyName', label: 'profileCompany', autoComplete: 'organization' },
];

const passwordError = (password: string) => getPasswordValidation(password).errorMessage;

/**
 * The password is judged by the password rules alone, so their message is also the one for an
 * empty password. The other fields need only some text.
 */
function errorsOf(account: NewAccount): Errors {
  const errors: Errors = {};
  for (const { name } of FIELDS) {
    if (name === 'password') errors[name] = passwordError(account.password);
    else if (!checkIfStringNotEmpty(account[name])) errors[name] = translate('messageRequired');
  }
  return errors;
}

/** The agreement names the policy in force. */
function usePolicyAddress() {
  const { url } = useSelector(getAuth).terms;
  const dispatch = useAppDispatch();
  // Asks only while the address is empty. If it stays empty after that, the effect does not run
  // again, as its dependencies have not changed.
  useEffect(() => {
    if (!url) void dispatch(verifyPolicyVersion());
  }, [dispatch, url]);
}

export function CreateAccount() {
  const { email = '' } = useRouteParams<'AuthMainScreen'>();
  const { createAccount: request, invited } = useSelector(getAuth);
  const dispatch = useAppDispatch();
  // The invitation's values override the blanks, but only as a start: a later change of it in the
  // store does not touch what has been typed.
  const [account, setAccount] = useState<NewAccount>({ ...EMPTY, ...invited });
  const [errors, setErrors] = useState<Errors>({});
  const { error, onTry } = useOwnError(request);
  usePolicyAddress();

  const change = (name: FieldName, text: string) => {
    setAccount({ ...account, [name]: text });
    // Typing in one field clears the errors of the others too. Only the password is judged while
    // it is typed, and once emptied it shows nothing until the next submit.
    setErrors(name === 'password' && text ? { password: passwordError(text) } : {});
  };
  const submit = () => {
    if (request.loading) return;
    const found = errorsOf(account);
    setErrors(found);
    // Every key of the table is present in the result, often with no message, so the values are
    // tested and not the number of keys.
    if (Object.values(found).some(Boolean)) return;
    onTry();
    // The route's address comes last and so replaces the one that the blanks or the invitation
    // have left in the account.
    void dispatch(createAccount({ ...account, email }));
  };
  return (
    <AuthLayer
      title={translate('profileCreateAccountTitle')}
      submit={{
        label: translate('createAccountCreateAccountButtonTitle'),
        isLoading: request.loading,
        onPress: submit,
      }}
      error={error}
      agreement="signUp"
    >
      <Fields account={account} errors={errors} onChange={change} />
    </AuthLayer>
  );
}

type FieldsProps = {
  account: NewAccount;
  errors: Errors;
  onChange: (name: FieldName, text: string) => void;
};

function Fields({ account, errors, onChange }: FieldsProps) {
  const refs = useRef<Partial<Record<FieldName, FieldRef | null>>>({});
  const isTight = useIsTight();
  const draw = ({ name, label, ...field }: Field, index: number) => (
    <FloatTextInput
      {...field}
      key={name}
      ref={(input) => {
        // The braces keep the callback from returning the input, since React takes what a ref
        // callback returns for a clean-up function.
        refs.current[name] = input;
      }}
      required
      label={translate(label)}
      labelHint={name === 'password' ? translate('createAccountPasswordRulesMessage') : undefined}
      autoCapitalize={name === 'password' ? 'none' : 'words'}
      returnKeyType="next"
      value={account[name]}
      error={errors[name]}
      onChangeText={(text) => onChange(name, text)}
      onSubmitEditing={() => focusNext(refs, index)}
      style={index < 2 && !isTight && styles.half}
    />
  );
  // Adding 2 turns the position within the slice back into the one in FIELDS. The password is 0 in
  // the slice and 2 in the table, so its key leads on to 3, the job title.
  return (
    <>
      <View style={[styles.names, !isTight && styles.besides]}>{FIELDS.slice(0, 2).map(draw)}</View>
      {FIELDS.slice(2).map((field, index) => draw(field, index + 2))}
    </>
  );
}

type Refs = RefObject<Partial<Record<FieldName, FieldRef | null>>>;

/**
 * After the last field, index 4, there is no next entry; the field is blurred and the form is not
 * sent.
 */
function focusNext({ current }: Refs, index: number) {
  const next = FIELDS[index + 1];
  if (next) current[next.name]?.focus();
  else current[FIELDS[index].name]?.blur();
}

const styles = StyleSheet.create({
  names: { gap: spacing.m },
  besides: { flexDirection: 'row' },
  half: { flex: 1 },
});
