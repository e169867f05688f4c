/*
 * Puts together the part of the profile editor below the pictures: the account fields, the links
 * and contact details, the save button and the account options. It holds no state of its own. The
 * country, the links and the contact details are edited on other screens, which get the present
 * value and a callback in their route parameters. What these return goes through the same onChange
 * as the typed text.
 */
import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';
import { useSelector } from 'react-redux';

import { NavigationService } from '../../app/NavigationService';
import { getConfiguration } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { getCurrentUser, type WithAuth } from '../../auth/authState';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { InfoContact, InfoLinks } from '../../components/people/profile/ContactButtons';
import { Subtitle, Title } from '../../components/text/headings';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import type { EditedProfile } from '../editedProfile';
import { EditAccount } from './EditAccount';
import type { TextField } from './requiredFields';

type EditorFormProps = {
  profile: EditedProfile;
  /**
   * Takes just the fields that changed, so each part of the form can report its own without
   * knowing the rest.
   */
  onChange: (changes: Partial<EditedProfile>) => void;
  /**
   * Empty until a save has been refused, so that a form just opened shows no errors.
   */
  missingFields: readonly TextField[];
  refusals: number;
  lockedFields: readonly string[];
  /** A step of signing in leaves out what concerns the account. */
  isSignIn: boolean;
  /**
   * Only disables the save button here; the inputs do not look at it.
   */
  isBusy: boolean;
  onSave: () => void;
};

/** All that stands below the pictures. */
export function EditorForm({ isSignIn, isBusy, onSave, ...form }: EditorFormProps) {
  // Without networking the links and contact details are not shown, but they remain in the edited
  // profile as they are.
  const { networkingEnabled } = useSelector(getConfiguration);
  // The country on record, as opposed to the one chosen in the form, which is in the profile.
  const { Country } = useSelector(getCurrentUser);
  const { profile, onChange } = form;
  const title = translate('personalInfoSubtitle');
  const chooseCountry = () =>
    NavigationService.navigate({
      stackName: 'CountryScreenStack',
      screenName: 'Country',
      params: {
        active: profile.Country?.id,
        // Runs while the country screen is open and changes only the edited profile; the save
        // comes later.
        onItemPress: (country) => {
          // Compares with the record, not with the last choice: with 5 on record, choosing 7 sets
          // the mark and going back to 5 clears it. A missing id counts the same whether it is
          // null or undefined.
          const shouldUpdate = (country.id ?? null) !== (Country?.id ?? null);
          onChange({ Country: { ...country, shouldUpdate } });
        },
      },
    });
  return (
    <View style={styles.form}>
      {!!title && <Title text={title} />}
      <EditAccount {...form} onCountryPress={chooseCountry} />
      {networkingEnabled && <Network profile={profile} onChange={onChange} />}
      <DefaultButton
        filled
        title={translate('saveButton')}
        disabled={isBusy}
        onPress={onSave}
        containerStyle={styles.save}
        disableContainerDefaultStyle
      />
      {!isSignIn && <AccountOptions />}
    </View>
  );
}

/** What others see of the member besides the name: links, and for contacts ways to get in touch. */
function Network({ profile, onChange }: Pick<EditorFormProps, 'profile' | 'onChange'>) {
  const { Links, Contact } = profile;
  // Hands over the links as edited so far, so opening the screen twice before a save shows the
  // first round of changes again.
  const editLinks = () =>
    NavigationService.navigate({
      screenName: 'ProfileLinksEdit',
      params: { Links, onSave: (links) => onChange({ Links: links }) },
    });
  // Works like the links: the other screen returns a whole contact record, which replaces the one
  // in the edited profile.
  const editContact = () =>
    NavigationService.navigate({
      screenName: 'ProfileContactEdit',
      params: { Contact, onSave: (contact) => onChange({ Contact: contact }) },
    });
  return (
    <>
      <Title text={translate('profileSectionLinksTitle')} />
      <InfoLinks links={Links} />
      <ButtonWithIcon
        title={translate('editButton')}
        label={`${translate('editButton')} ${translate('profileSectionLinksTitle')}`}
        icon="pencil-outline"
        onPress={editLinks}
      />
      <Title text={translate('profileContactInfoDivider')} />
      <Subtitle text={translate('profileContactInfoMessage')} withMarginTop={false} />
      <InfoContact contact={Contact} />
      <ButtonWithIcon
        title={translate('editButton')}
        label={`${translate('editButton')} ${translate('profileContactInfoDivider')}`}
        icon="pencil-outline"
        onPress={editContact}
      />
    </>
  );
}

/**
 * Declared outside the component, so the selector is the same function on every render.
 */
const getIsLoggedInOutside = ({ auth }: WithAuth) => auth.externalLoggedIn;

/**
 * Leads to the screens for the password and for deleting the account. Members who logged in
 * outside get no password entry.
 */
function AccountOptions() {
  const isLoggedInOutside = useSelector(getIsLoggedInOutside);
  return (
    <>
      <Title text={translate('profileAccountOptions')} />
      {!isLoggedInOutside && (
        <ButtonWithIcon
          title={translate('profileChangePassword')}
          onPress={() => NavigationService.navigate({ screenName: 'ProfileEditPassword' })}
        />
      )}
      <ButtonWithIcon
        title={translate('profileDeleteAccount')}
        customTitleStyle={styles.delete}
        onPress={() => NavigationService.navigate({ screenName: 'ProfileDeleteAccount' })}
      />
    </>
  );
}

/**
 * The icon and the title style are optional, as the account options go without an icon and only
 * the deletion has a colour of its own.
 */
type ButtonWithIconProps = {
  title: string;
  /** For screen readers, when several buttons have one title. */
  label?: string;
  icon?: string;
  customTitleStyle?: StyleProp<TextStyle>;
  onPress: () => void;
};

/**
 * One look for the secondary buttons of this form, apart from the filled save button with its own
 * margin.
 */
const ButtonWithIcon = ({ title, label, icon, customTitleStyle, onPress }: ButtonWithIconProps) => (
  <DefaultButton
    filled
    noBorder
    disableContainerDefaultStyle
    tintColor={Palette.LIGHTGRAY4}
    title={title}
    aria-label={label}
    icon={icon}
    titleStyle={customTitleStyle}
    onPress={onPress}
  />
);

/**
 * The gap applies between direct children. Parts that return a fragment add theirs as such, so
 * their titles and buttons are spaced like the rest.
 */
const styles = StyleSheet.create({
  form: { gap: spacing.m },
  save: { marginTop: spacing.xl },
  delete: { color: Palette.RED_1 },
});
