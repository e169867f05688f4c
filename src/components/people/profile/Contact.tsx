/*
 * Lists a person's phone number, e-mail address, country and links in one section of the profile.
 * Calling and writing first go through a prompt, and the action runs only if that prompt agrees.
 */
import { useNavigationInSensibleContexts } from '../../../app/hooks/useNavigationInSensibleContexts';
import { translate } from '../../../app/texts/TranslationService';
import { DetailSection } from '../../cards/DetailSection';
import { UserLinks, type UserLink } from '../../links/UserLinks';
import { LabelWithIcon } from '../../text/LabelWithIcon';
import { callNumber, phoneText, writeMail, type ContactRecord } from './contactWays';

type ContactProps = {
  contact: ContactRecord;
  links?: UserLink[];
  /**
   * `false` or an empty text leaves the line out. A country alone does not make the section
   * appear.
   */
  country?: string | false;
  /** Nobody calls or writes to themselves. */
  myProfile?: boolean;
};

/** The section of a profile that says how to reach the person. */
export function Contact({ contact, links = [], country = false, myProfile = false }: ContactProps) {
  const { promptAboutSensibleContext } = useNavigationInSensibleContexts();
  const phone = phoneText(contact);
  // An address of nothing but spaces becomes '' and so counts as missing.
  const email = contact.email?.trim();
  // Links count only if at least one has a url, which avoids a heading with nothing below it.
  if (!phone && !email && !links.some(({ url }) => url)) return null;
  // Returns a press handler rather than prompting at once, so it can be called while rendering.
  // The action waits for the prompt's callback and is dropped when `goesOn` is false.
  const ask = (action: () => void) => () =>
    promptAboutSensibleContext((goesOn) => goesOn && action());
  return (
    <DetailSection title={translate('profileContactDetailsHeaderTitle')}>
      {!!phone && (
        <LabelWithIcon
          icon="phone-outline"
          text={phone}
          disabled={myProfile}
          onPress={ask(() => callNumber(phone))}
        />
      )}
      {!!email && (
        <LabelWithIcon
          icon="email-outline"
          text={email}
          disabled={myProfile}
          onPress={ask(() => writeMail(email))}
        />
      )}
      {!!country && <LabelWithIcon icon="flag" text={country} />}
      <UserLinks data={links} />
    </DetailSection>
  );
}
