/*
 * Draws the text fields of a member's name and work from one table, with the country below them.
 * The component keeps no values of its own: each keystroke goes up through onChange and comes back
 * in the profile. Errors and locks come from the parent as lists of field names. The inputs are
 * held by name, so that the keyboard can move to the next field or to the first one that is
 * missing.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { APP_NAME } from '../../app/build/properties';
import { translate } from '../../app/texts/TranslationService';
import { getExternalProfileUrl } from '../../auth/authState';
import type { FloatTextInputProps } from '../../components/inputs/floatFields';
import { FloatTextInput, type FieldRef } from '../../components/inputs/FloatTextInput';
import { spacing } from '../../components/theme/layout';
import { openLinkInNativeBrowser } from '../../links/openLinkInNativeBrowser';
import { showAlert } from '../../platform/dialogs/dialog';
import type { EditedProfile } from '../editedProfile';
import type { TextField } from './requiredFields';

type Field = Partial<FloatTextInputProps> & { name: TextField; label: string };

/** In the order in which the keyboard goes through them. */
const FIELDS: Field[] = [
  { name: 'title', label: 'profileTitleTitle', autoComplete: 'honorific-prefix' },
  { name: 'firstName', label: 'createAccountFirstNameTitle', autoComplete: 'given-name' },
  { name: 'lastName', label: 'createAccountLastNameTitle', autoComplete: 'family-name' },
  { name: 'companyName', label: 'profileCompany', autoComplete: 'organization' },
  { name: 'jobTitle', label: 'profileJobTitle', autoComplete: 'organization-title' },
  { name: 'headline', label: 'profileHeadline' },
];

/**
 * Tells why a field cannot be edited here and offers to open the page where the outside account is
 * kept.
 */
function explainLock(label: string, accountPage?: string) {
  // The replacements are functions because a plain string would have its dollar patterns
  // interpreted: a label with "$&" in it would bring the placeholder back.
  const message = translate('externalFieldDisabledMessage')
    .replace('__field__', () => label)
    .replace('__appName__', () => APP_NAME);
  // Without an account page the button just closes the alert.
  const open = () => void (accountPage && openLinkInNativeBrowser({ url: accountPage }));
  showAlert(translate('externalFieldDisabledTitle'), message, [
    { text: translate('externalFieldDisabledCallToActionButton'), onPress: open },
    { text: translate('externalFieldDisabledCloseButton'), style: 'cancel' },
  ]);
}

/** A society may have words of its own for each field. */
const missingText = (name: string) =>
  translate(`profileValidation${name[0].toUpperCase()}${name.slice(1)}Required`) ||
  translate('messageRequired');

type EditAccountProps = {
  profile: EditedProfile;
  onChange: (changes: Partial<EditedProfile>) => void;
  /**
   * Names in the order in which they should be dealt with, as the first one gets the keyboard.
   * Each listed field also shows its error text.
   */
  missingFields: readonly TextField[];
  /** How often a save has failed for them: each time the first one gets the keyboard. */
  refusals: number;
  /** Kept by an outside organisation. */
  lockedFields: readonly string[];
  onCountryPress: () => void;
};

/** The form of a member's name, work and country. */
export function EditAccount(props: EditAccountProps) {
  const { profile, onChange, missingFields, refusals, lockedFields } = props;
  // Filled by the ref callbacks below; an entry is null again once its input is gone.
  const inputs = useRef<Partial<Record<TextField, FieldRef | null>>>({});
  const accountPage = useSelector(getExternalProfileUrl);
  // An effect event reads the missing fields of the latest render without being a dependency. As a
  // plain dependency, the list would move the keyboard while the member is still typing.
  const showFirstMissing = useEffectEvent(() => {
    const [first] = missingFields;
    if (first) inputs.current[first]?.focus();
  });
  // Also runs on mount, where it does nothing as long as no fields are reported missing. A counter
  // is used rather than a flag so that a second refusal in a row triggers it again.
  useEffect(() => showFirstMissing(), [refusals]);

  // Props that turn a field into a locked one, or none. They have to be spread last, so that they
  // win over the field's own: for the country they replace the press that opens the choice.
  const lockOf = (name: string, label: string): Partial<FloatTextInputProps> =>
    lockedFields.includes(name)
      ? {
          disabled: true,
          rightLabel: { visible: true, icon: 'cloud-download-outline' },
          onDisabledPress: () => explainLock(label, accountPage),
        }
      : {};

  const renderField = ({ name, label: key, ...more }: Field, index: number) => {
    const label = translate(key);
    // Undefined after the last field, which then gets the "done" key and moves the keyboard
    // nowhere.
    const next = FIELDS[index + 1]?.name;
    // Only sets how the field is marked. Whether a save is refused depends on the missing fields
    // that the parent passes.
    const isRequired = !['title', 'headline'].includes(name);
    return (
      <FloatTextInput
        key={name}
        ref={(input) => {
          inputs.current[name] = input;
        }}
        label={label}
        value={profile[name] ?? ''}
        onChangeText={(text) => onChange({ [name]: text })}
        required={isRequired}
        error={missingFields.includes(name) && missingText(name)}
        autoCapitalize={name === 'headline' ? 'sentences' : 'words'}
        returnKeyType={next ? 'next' : 'done'}
        onSubmitEditing={() => next && inputs.current[next]?.focus()}
        style={STYLE_OF[name]}
        {...more}
        {...(name === 'headline' && BIOGRAPHY)}
        {...lockOf(name, label)}
      />
    );
  };
  // Relies on the title and the first name being the first two entries of the table: these share a
  // row, and the rest follow one below the other.
  const [title, firstName, ...others] = FIELDS.map(renderField);
  const country = translate('profileCountry');
  return (
    <View style={styles.form}>
      <View style={styles.row}>
        {title}
        {firstName}
      </View>
      {others}
      <FloatTextInput
        label={country}
        value={profile.Country?.name ?? ''}
        disabled
        onDisabledPress={props.onCountryPress}
        rightIcon={{ visible: true, icon: 'caret-down' }}
        {...lockOf('CountryId', country)}
      />
    </View>
  );
}

/** Return ends the input: biographies are one paragraph. */
const BIOGRAPHY = { multiline: true, maxLength: 1000, blurOnSubmit: true };

const styles = StyleSheet.create({
  form: { gap: spacing.m },
  row: { flexDirection: 'row', gap: spacing.m },
  title: { flex: 1 },
  firstName: { flex: 2 },
});

/**
 * Shares the row between the two fields: with flex 1 and 2, the title takes one third of the width
 * that the gap leaves and the first name two thirds.
 */
const STYLE_OF: Partial<Record<TextField, object>> = {
  title: styles.title,
  firstName: styles.firstName,
};
