/*
 * Builds the page of the personal area from groups that read the store themselves; Account,
 * EventLists and Networking return null when they have nothing to offer. With zoZivuzureContext
 * the account and the app section are left out, and the flag travels on as a route parameter to
 * the lists and the networking screens, apart from the badge and the achievements. Signing out
 * reaches across the groups: AppSection reports it to Personal, which shows a spinner in place of
 * the whole page until it is over.
 */
import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';

import { CHAT_ENABLED, IS_SINGLE_EVENT, MAKER } from '../../app/build/properties';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { NavigationService } from '../../app/NavigationService';
import { getConfiguration, getIsEventLevel, getSocietySettings } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { getCurrentUser, getDataOwner, getIsAuthenticated } from '../../auth/authState';
import { logoutUser } from '../../auth/sessionActions';
import { useUnreadMessages } from '../../chat/conversations/useUnreadMessages';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { useNavigationModalOptions } from '../../components/header/useNavigationModalOptions';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { TextLink } from '../../components/links/TextLink';
import { Container } from '../../components/screen/Container';
import { getReadableColor } from '../../components/theme/colors';
import { readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';
import { useTheme } from '../../components/theme/ThemeProvider';
import { getIsGamificationEnabled } from '../../gamification/gamificationState';
import { UpdateComponent } from '../../installing/update/UpdateComponent';
import { navigateToSociety } from '../../links/navigateToSociety';
import { useContactRequests } from '../../people/contacts/useContactRequests';
import { tryToOpenUrl } from '../../platform/pages/tryToOpenUrl';
import { AccountSection } from './AccountSection';
import { LabelComponent, type LabelProps } from './LabelComponent';
import { useDigitalBadge } from './useDigitalBadge';
import { useOffersCheckin, usePersonalCounts } from './usePersonalCounts';

/**
 * The flag is optional only for users of Personal. The inner groups take Required<PersonalProps>,
 * so forgetting to pass it on to them is a type error.
 */
type PersonalProps = {
  /** A page of the event: only what belongs to it. */
  zoZivuzureContext?: boolean;
};

/** The member's own corner: account, lists and settings. */
export function Personal({ zoZivuzureContext = false }: PersonalProps) {
  // Kept here and not in AppSection, because the spinner replaces the page and so unmounts
  // AppSection while its signOut is still running. The setter belongs to this component, which
  // stays mounted and can bring the page back.
  const [isLeaving, setIsLeaving] = useState(false);
  if (isLeaving) return <ActivityIndicator />;
  return (
    <Container backgroundColor={Palette.WHITE}>
      <ScrollView contentContainerStyle={styles.page}>
        {!zoZivuzureContext && <Account />}
        <EventLists zoZivuzureContext={zoZivuzureContext} />
        <Networking zoZivuzureContext={zoZivuzureContext} />
        {!zoZivuzureContext && <AppSection onLeave={setIsLeaving} />}
      </ScrollView>
    </Container>
  );
}

/** Below a header of its own, when it isn't a page. */
export function PersonalScreen() {
  const { zoZivuzureContext } = useRouteParams<'MyProgramme'>();
  useNavigationModalOptions({
    title: translate(zoZivuzureContext ? 'zoZivuzure' : 'sideMenuMyProfile'),
  });
  return <Personal />;
}

function Group({ children }: { children: ReactNode }) {
  return <View style={styles.group}>{children}</View>;
}

/**
 * Takes the key of a text in place of the text. The title stands after the spread, so the
 * translated one is what LabelComponent gets.
 */
const Row = (props: Omit<LabelProps, 'title'> & { titleKey: string }) => (
  <LabelComponent {...props} title={translate(props.titleKey)} />
);

function Account() {
  const { pravikEnabled } = useSelector(getSocietySettings);
  // Decided outside of the Group, since an empty group would still draw its padding and bottom
  // border.
  if (!pravikEnabled) return null;
  return (
    <Group>
      <AccountSection />
    </Group>
  );
}

function UpdateRow() {
  const { currentEvent, update } = useSelector(getConfiguration);
  // Mounts UpdateComponent once the user has asked for the update; cancelling takes it away again,
  // and the row stays for another try.
  const [isUpdating, setIsUpdating] = useState(false);
  if (!currentEvent.id || !update.needsUpdate) return null;
  // Shared by the button and the row around it, so that a press anywhere on the row does the same.
  // Pressing again while the update is shown changes nothing, as the state is already true.
  const start = () => setIsUpdating(true);
  return (
    <Group>
      <Row
        smallText
        icon="refresh"
        titleKey="eventNewVersionAvailableTitle"
        customRightIcon={
          <DefaultButton
            filled
            title={translate('eventNewVersionAvailableInstallOption')}
            onPress={start}
          />
        }
        onPress={start}
      />
      {isUpdating && (
        <UpdateComponent visible event={currentEvent} onUpdateCancel={() => setIsUpdating(false)} />
      )}
    </Group>
  );
}

function EventLists({ zoZivuzureContext }: Required<PersonalProps>) {
  const isEventLevel = useSelector(getIsEventLevel);
  const counts = usePersonalCounts();
  const digitalBadge = useDigitalBadge();
  const hasCheckins = useOffersCheckin();
  // Comes after the hooks because React needs the same hooks in the same order on each render.
  // They run outside of events as well, and check for an event id themselves before they load or
  // count.
  if (!isEventLevel) return null;
  const params = { zoZivuzureContext };
  // Returns a handler and doesn't navigate itself: open('MyNotes') runs during rendering, and the
  // function it gives back runs on the press.
  const open = (screenName: 'MyProgramme' | 'MyFavorites' | 'MyNotes' | 'MyCheckins') => () =>
    NavigationService.navigate({ stackName: 'PersonalScreenStack', screenName, params });
  return (
    <>
      <UpdateRow />
      <Group>
        {!!digitalBadge && (
          <Row
            customIcon
            icon="id-badge-outline"
            titleKey="digitalBadge"
            onPress={() =>
              NavigationService.navigate({
                stackName: 'PersonalScreenStack',
                screenName: 'MyDigitalBadge',
                params: { backgroundImage: digitalBadge },
              })
            }
          />
        )}
        <Row
          icon="calendar-outline"
          titleKey="myProgramme"
          rightNumber={counts.myProgrammeItemsNumber}
          onPress={open('MyProgramme')}
        />
        <Row
          icon="bookmark-outline"
          titleKey="myFavorites"
          rightNumber={counts.myFavoritesNumber}
          onPress={open('MyFavorites')}
        />
        <Row
          icon="file-document-outline"
          titleKey="myNotes"
          rightNumber={counts.myNotesNumber}
          onPress={open('MyNotes')}
        />
        {hasCheckins && (
          <Row
            icon="check-circle"
            titleKey="myCheckins"
            rightNumber={counts.myCheckinsNumber}
            onPress={open('MyCheckins')}
          />
        )}
      </Group>
    </>
  );
}

/** Whom the member knows and writes to. */
function Networking({ zoZivuzureContext }: Required<PersonalProps>) {
  const isAuthenticated = useSelector(getIsAuthenticated);
  const { networkingEnabled } = useSelector(getConfiguration);
  // The two counts below are passed as `|| null`, because a row shows 0 as well: 3 requests give a
  // badge with 3, while 0 becomes null and gives no badge.
  const unread = useUnreadMessages();
  const requests = useContactRequests();
  const isEventLevel = useSelector(getIsEventLevel);
  const hasAchievements = useSelector(getIsGamificationEnabled);
  // Unlike the event's lists, this group isn't bound to the event level; only its achievements row
  // asks for that. As above, the return has to follow the hooks.
  if (!isAuthenticated || !networkingEnabled) return null;
  const params = { zoZivuzureContext };
  const stackName = 'PersonalScreenStack';
  return (
    <Group>
      <Row
        icon="account-multiple-outline"
        titleKey="contactsWindowTitle"
        isWaiting
        rightNumber={requests || null}
        onPress={() =>
          NavigationService.navigate({
            stackName,
            screenName: 'MyContacts',
            params: { ...params, inModalStack: true },
          })
        }
      />
      {CHAT_ENABLED && (
        <Row
          icon="chat-outline"
          titleKey="talkWindowTitle"
          isWaiting
          rightNumber={unread || null}
          onPress={() =>
            NavigationService.navigate({ stackName, screenName: 'MyConversations', params })
          }
        />
      )}
      {isEventLevel && hasAchievements && (
        <Row
          icon="trophy-outline"
          titleKey="sideMenuGamification"
          onPress={() =>
            NavigationService.navigate({ stackName, screenName: 'GamificationOverview' })
          }
        />
      )}
    </Group>
  );
}

/** Long enough to see that something happened. */
const LEAVING_TIME = 300;

/**
 * Which rows appear depends on different conditions: settings need a valid sign-in, signing out
 * needs only a known owner of the data with an e-mail address, and the page about the app is there
 * for everyone.
 */
function AppSection({ onLeave }: { onLeave: (isLeaving: boolean) => void }) {
  const isAuthenticated = useSelector(getIsAuthenticated);
  const isEventLevel = useSelector(getIsEventLevel);
  // Whose sign-in has run out can still have the device forget them.
  const isKnown = useSelector(getDataOwner) !== undefined;
  const { email } = useSelector(getCurrentUser);
  const { networkingEnabled } = useSelector(getConfiguration);
  // Outside of events only the one for chats is left.
  const hasSettings = isEventLevel || (networkingEnabled && CHAT_ENABLED);
  const dispatch = useAppDispatch();
  const signOut = async () => {
    // Comes before the wait, so that the page with its rows gives way to the spinner and nothing
    // on it can be pressed during the sign-out.
    onLeave(true);
    try {
      await dispatch(logoutUser());
    } finally {
      // Placed in `finally`, since a failed sign-out would otherwise leave the spinner up for
      // good. The delay starts when the sign-out has settled and adds to its duration: one that
      // takes 200 ms shows the spinner for about 500 ms.
      setTimeout(() => onLeave(false), LEAVING_TIME);
    }
  };
  return (
    <>
      <View>
        {isAuthenticated && hasSettings && (
          <Row
            icon="settings-outline"
            titleKey="sideMenuSettingsTitle"
            onPress={() => NavigationService.navigate({ screenName: 'UserSettings' })}
          />
        )}
        <Row
          icon="information-outline"
          titleKey={isEventLevel ? 'aboutAppWindowTitle' : 'sideMenuTitleAboutThisApp'}
          onPress={() => NavigationService.navigate({ screenName: 'AboutThisApp' })}
        />
        {isKnown && !!email && (
          <Row icon="logout" titleKey="sideMenuSignOut" onPress={() => void signOut()} />
        )}
      </View>
      {isEventLevel && !IS_SINGLE_EVENT && (
        <DefaultButton
          icon="view-dashboard-outline"
          title={translate('sideMenuBackToHomeScreenButtonTitle')}
          disableContainerDefaultStyle
          containerStyle={styles.back}
          onPress={() => void navigateToSociety()}
        />
      )}
      <View style={styles.footer}>
        <PoweredBy />
      </View>
    </>
  );
}

function PoweredBy() {
  // The contrast colour serves as a text colour here, not as a background, so it goes through
  // getReadableColor before it is used for the link.
  const { contrast } = useTheme().colors;
  return (
    <Text style={textStyles.smallText}>
      {translate('sideMenuPoweredByLabel')}{' '}
      <TextLink
        href={MAKER.productPage}
        onPress={() => tryToOpenUrl(MAKER.productPage)}
        style={{ color: getReadableColor(contrast) }}
      >
        {translate('sideMenuTalvorinLabel')}
      </TextLink>
    </Text>
  );
}

/**
 * The page grows to at least the height of the scroll view, and the footer's automatic top margin
 * takes up what is left. On a short page the footer thus sits at the bottom; on a long one it
 * follows the content.
 */
const styles = StyleSheet.create({
  page: { ...readableColumn, flexGrow: 1, paddingBottom: spacing.l },
  group: {
    borderBottomWidth: 1,
    borderBottomColor: Palette.LIGHTGRAY3,
    paddingVertical: spacing.s,
  },
  back: { margin: spacing.l },
  footer: { marginTop: 'auto', padding: spacing.l },
});
