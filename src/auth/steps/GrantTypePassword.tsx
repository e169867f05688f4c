/*
 * Asks for two texts, checks that neither is empty and dispatches them as a password login. The
 * settings for external login supply the colour and the links, and the organisation named there
 * decides which fields are shown. What is typed and what is wrong with it are local state, whereas
 * the loading state is read from the store.
 */
import { useRef, useState } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { translate } from '../../app/texts/TranslationService';
import { checkIfStringNotEmpty } from '../../app/texts/validation';
import type { FieldRef } from '../../components/inputs/FloatTextInput';
import { openLinkInNativeBrowser } from '../../links/openLinkInNativeBrowser';
import { getAuthSettings, type WithAuth } from '../authState';
import { grantTypePasswordLogin } from '../signIn/signInActions';
import { CURRENT_PASSWORD, EMAIL, USER_NAME } from './authFields';
import { AuthLayer } from './AuthLayer';

type Login = { username: string; password: string };
type Field = { name: keyof Login; label: string; kind: typeof EMAIL };

/** This organisation takes the e-mail address as the password of a registration. */
const BY_REGISTRATION = 'BRADU';

/**
 * The order of the list is the order on the screen, and the first entry gets the focus. With BRADU
 * the first text typed therefore lands in `password` and the second in `username`.
 */
const fieldsOf = (organisation: string): Field[] =>
  organisation === BY_REGISTRATION
    ? [
        { name: 'password', label: 'E-mail address', kind: EMAIL },
        { name: 'username', label: 'Registration ID', kind: CURRENT_PASSWORD },
      ]
    : [
        { name: 'username', label: translate('signInUsername'), kind: USER_NAME },
        {
          name: 'password',
          label: translate('createAccountPasswordTitle'),
          kind: CURRENT_PASSWORD,
        },
      ];

/**
 * An empty string stands for no error, so submit can simply test whether a message is there.
 */
const requiredOf = (text: string) =>
  checkIfStringNotEmpty(text) ? '' : translate('messageRequired');

/** Once signed in, the member's profile is still on its way. */
const getIsLoading = ({ auth }: WithAuth) => auth.pravikLogin.loading || auth.isAuthenticated;

/** Signs in with the outside organisation's user name and password. */
export function GrantTypePassword() {
  const { externalPravikLogin, externalLoginOptions: options } =
    useSelector(getAuthSettings).externalLoginSettings;
  const isLoading = useSelector(getIsLoading);
  const dispatch = useAppDispatch();
  const second = useRef<FieldRef>(null);
  const [login, setLogin] = useState<Login>({ username: '', password: '' });
  const [errors, setErrors] = useState<Partial<Login>>({});
  const submit = () => {
    // The button's loading state is not enough, because the keyboard's key on the second field
    // calls submit as well.
    if (isLoading) return;
    // Both are checked before either is shown, so two empty fields get their messages at the same
    // time.
    const found = { username: requiredOf(login.username), password: requiredOf(login.password) };
    setErrors(found);
    if (!found.username && !found.password) void dispatch(grantTypePasswordLogin(login));
  };
  const link = (label: string, url: string) => ({
    label,
    onPress: () => void openLinkInNativeBrowser({ url }),
  });
  // The first field passes the focus to the second through the ref, and the second sends the form.
  // A link whose title is missing in the options is filtered out, whatever its address.
  return (
    <AuthLayer
      color={options.organizationColor}
      title={translate('grantTypeSignInTitle')}
      subtitle={translate('grantTypeSignInSubtitle')}
      inputs={fieldsOf(externalPravikLogin).map(({ name, label, kind }, index) => ({
        ...kind,
        label,
        value: login[name],
        error: errors[name],
        // Changes the value only: an error stays in view until the next submit checks again.
        onChangeText: (text) => setLogin({ ...login, [name]: text }),
        ...(index === 0
          ? {
              autoFocus: true,
              returnKeyType: 'next',
              onSubmitEditing: () => second.current?.focus(),
            }
          : { returnKeyType: 'go', onSubmitEditing: submit, ref: second }),
      }))}
      submit={{
        label: translate('grantTypePasswordButtonTitle'),
        isLoading,
        onPress: submit,
      }}
      links={[
        link(options.registerButtonTitle, options.registerButtonLink),
        link(options.forgotPasswordButtonTitle, options.forgotPasswordButtonLink),
      ].filter(({ label }) => label)}
    />
  );
}
