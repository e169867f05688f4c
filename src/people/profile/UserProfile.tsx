import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { CHAT_ENABLED } from '../../app/build/properties';
import { useNavigationInSensibleContexts } from '../../app/hooks/useNavigationInSensibleContexts';
import { NavigationService } from '../../app/NavigationService';
import { getIsEventLevel } from '../../app/selectors';
import { getUserDisplayName, getUserFullNameWithTitle } from '../../app/texts/texts';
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
import { openAppointmentEditor } from '../../meetings/openAppointmentEditor';
import { MeetingsWithUser } from '../../meetings/withUser/MeetingsWithUser';
import { useMeetingsWith } from '../../meetings/withUser/useMeetingsWith';
import type { UserId } from '../usersApi';
import type { ViewedUser } from '../usersState';
import { LinkedSections } from './LinkedSections';
import { ProfileButton } from './ProfileButton';
import { RequestButtons } from './RequestButtons';
import { useEventSide } from './useEventSide';
import { useMoreOptions } from './useMoreOptions';

type UserProfileProps = {
  user: ViewedUser;
  userId: UserId;
  isFriendshipKnown: boolean;
  /** The event's person with this account. */
  personLinked?: object;
  /** The member looks at themselves. */
  isOwn: boolean;
};

export function UserProfile(props: UserProfileProps) {
  const { user, userId, isFriendshipKnown, personLinked, isOwn } = props;
  const { imageUrl, coverUrl, jobTitle, companyName, Country, headline } = user;
  const { institutions, sections } = useEventSide(userId, personLinked);
  const menu = useMoreOptions(userId, user);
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
        {isOwn ? <EditButton /> : isFriendshipKnown && <Actions user={user} userId={userId} />}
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
        <LinkedSections sections={sections} dailyProgram={isOwn} />
      </View>
    </PersonLayout>
  );
}

function EditButton() {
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

type ActionsProps = Pick<UserProfileProps, 'user' | 'userId'>;

const Row = ({ children }: { children: ReactNode }) => <View style={styles.row}>{children}</View>;

function Actions({ user, userId }: ActionsProps) {
  const { meetings, reload } = useMeetingsWith(userId);
  const { friendship, chatAvailable } = user;
  return (
    <View style={styles.actions}>
      {friendship.status !== 1 && (
        <Row>
          <RequestButtons userId={userId} friendship={friendship} />
        </Row>
      )}
      {chatAvailable && CHAT_ENABLED && (
        <TalkButtons user={user} userId={userId} onMeetingSaved={reload} />
      )}
      {meetings.length > 0 && <MeetingsWithUser meetings={meetings} onCancelled={reload} />}
    </View>
  );
}

/** Contacts are first of all here to meet. */
function TalkButtons(props: ActionsProps & { onMeetingSaved: () => void }) {
  const { user, userId, onMeetingSaved } = props;
  const isEventLevel = useSelector(getIsEventLevel);
  const { promptAboutSensibleContext } = useNavigationInSensibleContexts();
  const isContact = user.friendship.status === 1;
  const conversation = { id: userId, jid: user.jid, title: getUserDisplayName(user) };
  const openChat = () =>
    promptAboutSensibleContext(
      (goesOn) =>
        goesOn &&
        NavigationService.navigate({ screenName: 'PrivateChat', params: { conversation } }),
    );
  const meet = isEventLevel && (
    <ProfileButton
      look={isContact ? 'main' : 'other'}
      icon="plus"
      title={translate('profileStartMeetingButton')}
      onPress={() =>
        openAppointmentEditor({ participant: user, onAppointmentSaved: onMeetingSaved })
      }
    />
  );
  const talk = (
    <ProfileButton
      icon="message-outline"
      title={translate('profileStartConversationButton')}
      onPress={openChat}
    />
  );
  if (!isContact || !meet)
    return (
      <Row>
        {meet}
        {talk}
      </Row>
    );
  return (
    <>
      <Row>{meet}</Row>
      <Row>{talk}</Row>
    </>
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

const styles = StyleSheet.create({
  parts: { gap: spacing.l, paddingTop: spacing.l },
  actions: { gap: spacing.s },
  row: { flexDirection: 'row', gap: spacing.s },
  contact: { flexDirection: 'row', gap: spacing.m },
});
