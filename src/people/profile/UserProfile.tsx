/*
 * Lays out a loaded profile: the person's header first, then actions, headline, contact details,
 * represented institutions and linked programme sections. Two facts steer what appears. `isOwn`
 * swaps the actions for an edit button and leaves out the menu, and the friendship decides whether
 * contact details are shown. Parts without content are left out, so that the gap between parts
 * doesn't double.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { NavigationService } from '../../app/NavigationService';
import { getUserFullNameWithTitle } from '../../app/texts/texts';
import { translate } from '../../app/texts/TranslationService';
import { ButtonWithLeftIcon } from '../../components/buttons/ButtonWithLeftIcon';
import { DetailSection } from '../../components/cards/DetailSection';
import { HTMLWrapper } from '../../components/html/HtmlWrapper';
import { ImageAssets } from '../../components/images/ImageAssets';
import { PersonLayout } from '../../components/people/PersonLayout';
import { InfoContact, InfoLinks } from '../../components/people/profile/ContactButtons';
import { RepresentedInstitutionRow } from '../../components/people/profile/RepresentedInstitutionRow';
import { getBlackOrWhiteCalculated } from '../../components/theme/colors';
import { spacing } from '../../components/theme/layout';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { UserId } from '../../profile/usersApi';
import type { ViewedUser } from '../usersState';
import { LinkedSections } from './LinkedSections';
import { MeetAndTalk } from './MeetAndTalk';
import { useEventSide } from './useEventSide';
import { useMoreOptions } from './useMoreOptions';

type UserProfileProps = {
  user: ViewedUser;
  userId: UserId;
  /**
   * While this is false the header shows its buttons as loading and `MeetAndTalk` is held back,
   * because its buttons depend on the friendship's status.
   */
  isFriendshipKnown: boolean;
  /** The event's person with this account. */
  personLinked?: object;
  /** The member looks at themselves. */
  isOwn: boolean;
};

export function UserProfile(props: UserProfileProps) {
  const { user, userId, isFriendshipKnown, personLinked, isOwn } = props;
  // `coverUrl` is used twice below, for the picture and for `coverIsUri`. Both must follow the
  // same test, as the default cover is a bundled asset and not an address.
  const { imageUrl, coverUrl, jobTitle, companyName, Country, headline } = user;
  // Institutions and sections come from the event's side, not from the account, so they are
  // fetched apart from `user`.
  const { institutions, sections } = useEventSide(userId, personLinked);
  // Called for the own profile as well, since hooks have to run in the same order on each render.
  // The result is simply not spread into the layout then; spreading `false` adds no props.
  const menu = useMoreOptions(userId, user);
  // Opens the contact details and sets the icon in the header. Status 1 is the same value for
  // which `RequestButtons` offers nothing.
  const isContact = user.friendship.status === 1;
  return (
    <PersonLayout
      cover={coverUrl || ImageAssets.defaultCover}
      coverIsUri={!!coverUrl}
      usePravikAvatar={user}
      avatar={{ uri: imageUrl }}
      title={getUserFullNameWithTitle(user)}
      subtitle={jobTitle}
      subtitle2={companyName}
      subtitle3={Country?.name}
      subtitleButtonsLoading={!isFriendshipKnown}
      showContactIcon={isContact}
      {...(!isOwn && menu)}
    >
      <View style={styles.parts}>
        {isOwn ? <EditButton /> : isFriendshipKnown && <MeetAndTalk user={user} userId={userId} />}
        {!!headline && (
          <DetailSection title={translate('profileHeadline')}>
            <HTMLWrapper
              html={headline}
              writtenByUser
              previewMode
              modalTitle={translate('profileHeadline')}
            />
          </DetailSection>
        )}
        {(isContact || isOwn) && <ContactRow user={user} />}
        {institutions.length > 0 && (
          <DetailSection title={translate('representativeRole')}>
            {institutions.map((institution) => (
              <RepresentedInstitutionRow key={institution.id} institution={institution} />
            ))}
          </DetailSection>
        )}
        <LinkedSections sections={sections} />
      </View>
    </PersonLayout>
  );
}

function EditButton() {
  // The theme's primary colour fills the button, and the icon's black or white is worked out from
  // it, so the icon stays readable when the theme changes.
  const { primary } = useTheme().colors;
  return (
    <ButtonWithLeftIcon
      title={translate('profileEditMyProfileMessage')}
      bgColor={primary}
      iconName="pencil"
      iconType="material-community"
      iconColor={getBlackOrWhiteCalculated(primary)}
      iconContainerSameBackgroundColor
      onPress={() => NavigationService.navigate({ screenName: 'ProfileEdit' })}
    />
  );
}

/** Contacts, and nobody else, see how to reach each other. */
const ContactRow = ({ user: { Contact, Links = [] } }: Pick<UserProfileProps, 'user'>) =>
  Contact && (
    <ScrollView horizontal showsHorizontalScrollIndicator={false}>
      <View style={styles.contact}>
        <InfoContact contact={Contact} iconPressEnabled />
        <InfoLinks links={Links} />
      </View>
    </ScrollView>
  );

/**
 * The parts are spaced by `gap` rather than by margins of their own, so any of them can be absent
 * without leaving a hole.
 */
const styles = StyleSheet.create({
  parts: { gap: spacing.l, paddingTop: spacing.l },
  contact: { flexDirection: 'row', gap: spacing.m },
});
