/*
 * Puts together the contacts screen: its header, the loading of contacts, and the list, either
 * alone or in tabs beside the member's own card. Contacts are requested here for one event id and
 * land in Redux, where ContactsList reads them by itself; it gets only the function to load again.
 * The same function serves member news, the automatic retry and the reload button. Leaving the
 * screen dispatches leaveContacts.
 */
import { useCallback, useEffect } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRetry } from '../../app/hooks/useRetry';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { NavigationService } from '../../app/NavigationService';
import { useMemberNews } from '../../app/requests/useMemberNews';
import { getCurrentEvent, getSocietySettings } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { getHasBusinessCards } from '../../components/people/profile/businessCards';
import { MyCard } from '../../components/people/profile/MyCard';
import { Container } from '../../components/screen/Container';
import { TabPage, TabView } from '../../components/tabs/TabView';
import { getBlackOrWhiteCalculated } from '../../components/theme/colors';
import { Palette } from '../../components/theme/palette';
import { getContacts, leaveContacts } from './contactsActions';
import { getContactsRequest } from './contactsState';
import { ContactsList } from './ContactsList';
import { useTintColor } from './RequestRow';

/** Opened from a banner the screen stands alone: it closes, there is nothing to go back to. */
function useHeader() {
  const { zoZivuzureContext, inModalStack } = useRouteParams<'MyContacts'>();
  // Either parameter is enough to keep the usual left side of the header; only without both does
  // the close icon appear on the right.
  const isAlone = !zoZivuzureContext && !inModalStack;
  useNavigationScreenOptions({
    title: translate('contactsWindowTitle'),
    useDefaultHeaderLeft: !isAlone,
    headerRightIcons: isAlone ? [{ name: 'close', onPress: NavigationService.goBack }] : [],
  });
}

/** Who wants to be a contact, who is one, and the own card to swap. */
export function MyContacts() {
  useHeader();
  const dispatch = useAppDispatch();
  const event = useSelector(getCurrentEvent);
  const { parentId = '' } = useSelector(getSocietySettings);
  const hasCards = useSelector(getHasBusinessCards);
  const tint = useTintColor();

  // || and not ??, so that an empty id falls back as well, first to the society's parentId and
  // then to ''. MyCard below gets event.id without this fallback.
  const eventId = event.id || parentId;
  // Stays the same function until the event changes, so the hooks that receive it don't see a new
  // one on each render.
  const load = useCallback(() => void dispatch(getContacts(eventId)), [dispatch, eventId]);
  useMemberNews(load);
  const { loading, error } = useSelector(getContactsRequest);
  // Waits for the running request to end, so an error still set from before doesn't start a second
  // one beside it.
  useRetry(!!error && !loading, load);
  // The effect only returns its cleanup: nothing happens on mount, and leaveContacts is dispatched
  // on unmount.
  useEffect(() => () => void dispatch(leaveContacts()), [dispatch]);

  // Made once for both layouts, so the list is the same with or without tabs.
  const list = <ContactsList onReload={load} />;
  return (
    <Container backgroundColor={Palette.WHITE}>
      {hasCards ? (
        <TabView
          fixedTabBar
          lazyPreloadDistance={1}
          selectedColor={tint}
          backgroundColor={getBlackOrWhiteCalculated(tint)}
        >
          <TabPage tabLabel={translate('contactsListContacts')}>{list}</TabPage>
          <TabPage tabLabel={translate('contactsMyCardTitle')}>
            <MyCard eventId={event.id} />
          </TabPage>
        </TabView>
      ) : (
        list
      )}
    </Container>
  );
}
