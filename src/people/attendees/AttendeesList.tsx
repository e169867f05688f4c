/*
 * Decides whose names the viewer gets to see and draws them as one searchable list. AttendeesList
 * shows a sign-in view to those who may not see members, a fixed selection if it was given ids,
 * and otherwise the whole event. ChosenAttendees and EventAttendees each hold the search text,
 * pass it to their own hook and hand the result to People, so both kinds share rows, finder and
 * footer. Typing goes up through onSearch into that state and comes back down as a new set of
 * users.
 */
import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useRetry } from '../../app/hooks/useRetry';
import { getCurrentEvent } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { openSignIn } from '../../app/openSignIn';
import { getIsAuthenticated } from '../../auth/authState';
import { Chip } from '../../components/cards/Chip';
import { Icon } from '../../components/icons/Icon';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { SearchBar } from '../../components/inputs/SearchBar';
import type { Country } from '../../components/lists/Countries';
import { PravikUserList } from '../../components/lists/PravikUserList';
import type { BackendUser } from '../../components/people/UserListItem';
import { useShowsMembers } from '../../components/forMembers';
import { SignedOut } from '../../components/people/SignedOut';
import { Container } from '../../components/screen/Container';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { NoResults } from '../../components/screen/NoResults';
import { spacing, TOUCH_TARGET } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import type { UserId } from '../../profile/usersApi';
import { attendeesApi } from './attendeesApi';
import { CountryChooser } from './CountryChooser';
import { useChosenAttendees, useEventAttendees, type Attendees } from './useAttendees';
import { useGoVisiblePrompt } from './useGoVisiblePrompt';

type AttendeesListProps = {
  /** Replaces what the rows open. */
  onAttendeePress?: (user: BackendUser) => void;
  /**
   * Takes away the whole Finder, so the country icon and chip go with the search bar.
   */
  hideSearchBar?: boolean;
  /** Only these people, by their ids on the backend. */
  attendeeList?: { id: UserId }[] | null;
};

/** The members who are at the event and want to be found. */
export function AttendeesList(props: AttendeesListProps) {
  const { attendeeList } = props;
  const isAuthenticated = useSelector(getIsAuthenticated);
  const { id: eventId } = useSelector(getCurrentEvent);
  // Whoever signs out later does so elsewhere.
  const askGuest = useEffectEvent(() => {
    if (!isAuthenticated) openSignIn();
  });
  // Runs once per mount. As an effect event, askGuest reads the current isAuthenticated without
  // being a dependency, so a later change of it doesn't open the sign-in from here.
  useEffect(() => askGuest(), []);
  const showsMembers = useShowsMembers();
  useGoVisiblePrompt();
  // Null, a missing list and an empty one all end as [], whose length 0 leads to the whole event.
  // Only a list with at least one id, such as [{ id }], narrows the screen to those people.
  const chosen = attendeeList?.map(({ id }) => id) ?? [];
  return (
    <Container backgroundColor={Palette.WHITE}>
      {!showsMembers ? (
        <SignedOut />
      ) : chosen.length ? (
        <ChosenAttendees {...props} ids={chosen} />
      ) : (
        // The screen may stay a moment longer than its event.
        !!eventId && <EventAttendees {...props} eventId={eventId} key={eventId} />
      )}
    </Container>
  );
}

function ChosenAttendees(props: AttendeesListProps & { ids: UserId[] }) {
  const [search, setSearch] = useState('');
  const attendees = useChosenAttendees(props.ids, search);
  return <People {...props} attendees={attendees} search={search} onSearch={setSearch} />;
}

/**
 * The parent keys this by eventId, so another event mounts it anew: search, country and the open
 * sheet start from nothing and can't leak from one event into the next.
 */
function EventAttendees(props: AttendeesListProps & { eventId: string }) {
  const { eventId } = props;
  const [search, setSearch] = useState('');
  const [country, setCountry] = useState<Country>();
  const [isChoosing, setIsChoosing] = useState(false);
  // As long as this is empty, onCountryPress below stays undefined and Finder draws no filter
  // icon, so an empty sheet can't be opened.
  const countries = useCountries(eventId);
  // The query carries the country's name, not its id. This object is new on each render, which is
  // harmless because the hook depends on its two strings and not on the object.
  const attendees = useEventAttendees(eventId, { search, country: country?.name });
  // Gets undefined when the chosen country is tapped once more. That clears the filter, and the
  // sheet closes either way.
  const choose = (chosen?: Country) => {
    setCountry(chosen);
    setIsChoosing(false);
  };
  return (
    <>
      <People
        {...props}
        attendees={attendees}
        search={search}
        onSearch={setSearch}
        country={country}
        onCountryPress={countries.length ? () => setIsChoosing(true) : undefined}
        onCountryRemoved={() => setCountry(undefined)}
      />
      <CountryChooser
        isVisible={isChoosing}
        countries={countries}
        chosen={country}
        onChoose={choose}
        onClose={() => setIsChoosing(false)}
      />
    </>
  );
}

/** Without them there is nothing to filter by. */
function useCountries(eventId: string): Country[] {
  // Undefined until an answer has come, which keeps "not loaded yet" apart from a loaded but empty
  // list.
  const [countries, setCountries] = useState<Country[]>();
  const [hasFailed, setHasFailed] = useState(false);
  const load = useCallback(
    () =>
      attendeesApi.getCurrentEventAttendeesCountries(eventId).then(setCountries, () => {
        setHasFailed(true);
      }),
    [eventId],
  );
  useEffect(() => void load(), [load]);
  // hasFailed stays true after the first failure, so it is the arrival of countries that ends the
  // retrying. An empty answer ends it too, since [] is truthy.
  useRetry(hasFailed && !countries, load);
  return countries ?? NO_COUNTRIES;
}

/**
 * One shared array, so the fallback keeps its identity from render to render.
 */
const NO_COUNTRIES: Country[] = [];

type PeopleProps = AttendeesListProps & {
  attendees: Attendees;
  search: string;
  onSearch: (text: string) => void;
  country?: Country;
  onCountryPress?: () => void;
  onCountryRemoved?: () => void;
};

function People(props: PeopleProps) {
  const { attendees, hideSearchBar, onAttendeePress } = props;
  // Repeats what failed: for an event the same page, because the page number moves on only after a
  // success, and for chosen people all of their profiles. The end of the list and the button in
  // ListEnd call the same loadMore, which itself ignores calls that come at the wrong time.
  useRetry(!!attendees.error, attendees.loadMore);
  return (
    <PravikUserList
      items={attendees.users}
      onUserPress={onAttendeePress}
      initialNumToRender={20}
      onEndReachedThreshold={0.3}
      onEndReached={attendees.loadMore}
      ListHeaderComponent={!hideSearchBar && <Finder {...props} />}
      ListFooterComponent={<ListEnd {...attendees} />}
    />
  );
}

/**
 * Only EventAttendees passes the country props. A fixed selection therefore gets the search bar
 * alone.
 */
function Finder({ search, onSearch, country, onCountryPress, onCountryRemoved }: PeopleProps) {
  return (
    <View style={styles.finder}>
      <View style={styles.searchLine}>
        <SearchBar
          useValue
          value={search}
          placeholder={translate('listSearchCommonPlaceholder')}
          onChangeText={onSearch}
          containerStyle={styles.search}
        />
        {onCountryPress && (
          <Icon
            name="filter-list"
            accessibilityLabel={translate('profileCountry')}
            onPress={onCountryPress}
            style={styles.filter}
          />
        )}
      </View>
      {country && <Chip isSelected title={country.name} onClose={onCountryRemoved} />}
    </View>
  );
}

/** Below the last row: more is coming, nobody is there, or something went wrong. */
function ListEnd({ users, isLoading, hasMore, error, loadMore }: Attendees) {
  // Comes before the error check. A further page that fails leaves hasMore true, so the spinner
  // stays below the rows while People retries; after a failed first load hasMore is false and
  // NotLoaded shows.
  if (isLoading || hasMore) return <ActivityIndicator style={styles.loading} />;
  // The picture appears only when there are no rows above it.
  if (error) return <NotLoaded showImage={!users.length} onRefresh={loadMore} />;
  return users.length ? null : <NoResults />;
}

/**
 * The negative margin lets the touch-sized filter button reach into the finder's padding by
 * spacing.s.
 */
const styles = StyleSheet.create({
  finder: { gap: spacing.s, padding: spacing.l, paddingBottom: spacing.s },
  searchLine: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  search: { flex: 1 },
  filter: {
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    marginRight: -spacing.s,
    alignItems: 'center',
    justifyContent: 'center',
  },
  loading: { flexGrow: 0, height: 64 },
});
