/*
 * Edits the contact details on a screen of their own, working on a copy of the texts. Nothing
 * reaches the profile until the save, which cleans and checks the texts, hands the result to the
 * onSave callback of the route and goes back. Errors stay hidden until a save has been refused;
 * from then on they follow the typing.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useRouteParams } from '../../app/hooks/useRouteParams';
import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import {
  checkIfStringNotEmpty,
  validateEmail,
  validatePhoneCountryCode,
  validatePhoneNumber,
} from '../../app/texts/validation';
import type { FloatTextInputProps } from '../../components/inputs/floatFields';
import { FloatTextInput, type FieldRef } from '../../components/inputs/FloatTextInput';
import { spacing } from '../../components/theme/layout';
import type { EditedProfile } from '../editedProfile';
import { SubEditor } from './SubEditor';

type Name = 'email' | 'phoneCode' | 'phone';
type Rule = { isValid: (text: string) => boolean; error: string };

/**
 * The order of the keys matters: the save takes the cleaned texts apart by position, as e-mail,
 * code and number.
 */
const RULES: Record<Name, Rule> = {
  email: { isValid: validateEmail, error: 'profileValidationInvalidContactEmail' },
  phoneCode: { isValid: validatePhoneCountryCode, error: 'profileContactPhoneErrorCountryCode' },
  phone: { isValid: validatePhoneNumber, error: 'profileContactPhoneErrorNumberCode' },
};

/** Phones fill in numbers as people read them, in groups. */
const cleaned = (name: Name, text: string) =>
  name === 'email' ? text.trim() : text.replace(/[\s().\-/]/g, '');

/**
 * An empty text is no error, so each of the three can be left out or cleared. The check sees the
 * cleaned text: "(0)20-123 45" is judged as "02012345".
 */
const errorOf = (name: Name, text: string) =>
  checkIfStringNotEmpty(text) && !RULES[name].isValid(cleaned(name, text))
    ? translate(RULES[name].error)
    : '';

/** The e-mail address and phone number that only the member's contacts see. */
export function EditContact() {
  const { Contact = {} as EditedProfile['Contact'], onSave } =
    useRouteParams<'ProfileContactEdit'>();
  // Texts for the inputs, so a stored code of 351 becomes "351" and a missing one becomes ""
  // instead of "undefined".
  const [texts, setTexts] = useState({
    email: Contact.email ?? '',
    phoneCode: String(Contact.phoneCode ?? ''),
    phone: Contact.phone ?? '',
  });
  // Set by the first keystroke and not taken back when the old text is typed again.
  const [hasChanges, setHasChanges] = useState(false);
  const [isChecked, setIsChecked] = useState(false);
  const phoneCode = useRef<FieldRef>(null);
  const phone = useRef<FieldRef>(null);

  const save = () => {
    const names = Object.keys(RULES) as Name[];
    // Stored details that break a rule do not keep the member here if nothing was touched. After
    // one change all three texts are checked, including those left alone.
    if (hasChanges && names.some((name) => errorOf(name, texts[name]))) return setIsChecked(true);
    const [email, code, number] = names.map((name) => cleaned(name, texts[name]));
    // Back to a number: "+351" gives 351. An empty code has to become null, since parseInt would
    // make NaN of it.
    const phoneCode = code ? parseInt(code, 10) : null;
    // The spread keeps whatever else the contact record holds. Without changes the callback is not
    // called, and the screen just closes.
    if (hasChanges) onSave?.({ ...Contact, email, phoneCode, phone: number });
    NavigationService.goBack();
  };
  const field = (name: Name, label: string): FloatTextInputProps => ({
    label: translate(label),
    value: texts[name],
    // Replaces one text and keeps the other two.
    onChangeText: (text) => {
      setHasChanges(true);
      setTexts({ ...texts, [name]: text });
    },
    error: isChecked && errorOf(name, texts[name]),
  });
  return (
    <SubEditor title={translate('profileContactInfoDivider')} onSave={save}>
      <FloatTextInput
        {...field('email', 'profileContactEmail')}
        icon="email-outline"
        type="email"
        autoCorrect={false}
        autoComplete="email"
        returnKeyType="next"
        onSubmitEditing={() => phoneCode.current?.focus()}
      />
      <View style={styles.row}>
        <FloatTextInput
          {...field('phoneCode', 'profileContactPhoneCountryLabel')}
          ref={phoneCode}
          keyboardType="phone-pad"
          autoComplete="tel-country-code"
          returnKeyType="next"
          onSubmitEditing={() => phone.current?.focus()}
          style={styles.code}
        />
        <FloatTextInput
          {...field('phone', 'profileContactPhoneNumberLabel')}
          ref={phone}
          keyboardType="phone-pad"
          autoComplete="tel-national"
          returnKeyType="done"
          onSubmitEditing={save}
          style={styles.phone}
        />
      </View>
    </SubEditor>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.m },
  code: { flex: 2 },
  phone: { flex: 5 },
});
