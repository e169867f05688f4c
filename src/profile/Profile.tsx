/*
 * Shows the member their own profile and leads to its editor. The screen draws at once from the
 * user in the store, while an effect asks for the full profile. Editing first passes a prompt,
 * which may refuse. From inside a room the editor opens by way of timers, elsewhere directly.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { VIRTUAL_CONTEXT } from '../app/constants';
import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useNavigationInSensibleContexts } from '../app/hooks/useNavigationInSensibleContexts';
import { useRouteParams } from '../app/hooks/useRouteParams';
import { NavigationService } from '../app/NavigationService';
import { getConfiguration } from '../app/selectors';
import { getUserFullNameWithTitle } from '../app/texts/texts';
import { translate } from '../app/texts/TranslationService';
import { getCurrentUser } from '../auth/authState';
import { useNavigationModalOptions } from '../components/header/useNavigationModalOptions';
import { ImageAssets } from '../components/images/ImageAssets';
import { PersonLayout } from '../components/people/PersonLayout';
import { Contact } from '../components/people/profile/Contact';
import { Container } from '../components/screen/Container';
import { spacing } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';
import { getFullProfile } from './profileActions';

/** The room closes its screens one after the other; the editor comes when they are gone. */
function openEditorOutsideRoom() {
  // Three steps, at 0, 300 and 600 milliseconds: this pop, a step back, then the editor. Both
  // timers count from this call and not from each other, so a longer first delay needs a longer
  // second one to keep the gap. Nothing cancels them once they are set.
  NavigationService.pop();
  setTimeout(NavigationService.goBack, 300);
  // Names the stack as well, unlike the direct way in `useEdit`, because by now two steps back
  // have been taken.
  setTimeout(
    () =>
      NavigationService.navigate({
        stackName: 'AuthMainScreenStack',
        screenName: 'ProfileEdit',
      }),
    600,
  );
}

function useEdit() {
  const { context } = useRouteParams<'Profile'>();
  const { promptAboutSensibleContext } = useNavigationInSensibleContexts();
  // The route's params decide this, since the same screen is opened both inside and outside a
  // room.
  const isInRoom = context === VIRTUAL_CONTEXT.ROOM;
  return () =>
    promptAboutSensibleContext((goesOn) => {
      // After a refusal no screen closes and no editor opens.
      if (!goesOn) return;
      if (isInRoom) openEditorOutsideRoom();
      else NavigationService.navigate({ screenName: 'ProfileEdit' });
    });
}

/** The member's own profile, as others see it. */
export function Profile() {
  const user = useSelector(getCurrentUser);
  const { networkingEnabled, currentEvent } = useSelector(getConfiguration);
  const { context } = useRouteParams<'Profile'>();
  const edit = useEdit();
  const dispatch = useAppDispatch();
  // Spreading `false` adds no key, so outside a room `headerRight` is absent altogether. Inside
  // one it draws nothing.
  useNavigationModalOptions({
    title: translate('sideMenuMyProfile'),
    ...(context === VIRTUAL_CONTEXT.ROOM && { headerRight: () => null }),
  });
  // `void` keeps the result of the dispatch from being returned, as React would take it for the
  // effect's cleanup.
  useEffect(() => void dispatch(getFullProfile()), [dispatch]);
  // `Contact` is renamed because the component of that name is used below.
  const { coverUrl, jobTitle, companyName, headline, Links, Contact: contact, Country } = user;
  // A member without a country gets '', so the layout and the contact block both receive a string.
  const country = Country?.name ?? '';
  return (
    <Container backgroundColor={Palette.WHITE}>
      <PersonLayout
        usePersonalAvatar
        cover={coverUrl || ImageAssets.defaultCover}
        coverIsUri={!!coverUrl}
        title={getUserFullNameWithTitle(user)}
        subtitle={jobTitle}
        subtitle2={companyName}
        subtitle3={country}
        showQrCode
        currentEventId={currentEvent.id}
        subtitleButtons={[
          {
            label: translate('profileEditMyProfileMessage'),
            icon: 'pencil',
            color: Palette.LIGHTGRAY4,
            visible: true,
            onPress: edit,
          },
        ]}
        userData={user}
        info={headline}
        infoTitle={translate('profileHeadline')}
      >
        {networkingEnabled && !!contact && (
          <View style={styles.contact}>
            <Contact contact={contact} links={Links} country={country} myProfile />
          </View>
        )}
      </PersonLayout>
    </Container>
  );
}

const styles = StyleSheet.create({ contact: { paddingTop: spacing.l } });
