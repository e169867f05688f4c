/*
 * Lets the member choose a country from a list that can be searched. `useCountries` reads the list
 * on the device, asks the API, then reads the device again. `Country` puts a row for no country on
 * top, filters by the typed text, and hands the choice to the callback from the route's params
 * before it closes. As long as there are no countries, a spinner or an offer to reload takes the
 * list's place.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRetry } from '../../app/hooks/useRetry';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { useNavigationModalOptions } from '../../components/header/useNavigationModalOptions';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { SearchBar } from '../../components/inputs/SearchBar';
import { Countries, type Country as Row } from '../../components/lists/Countries';
import { Container } from '../../components/screen/Container';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { readableColumn, spacing } from '../../components/theme/layout';
import { getApiCountries, getLocalCountries } from './countriesActions';
import type { CountriesState, CountryRecord } from './countriesState';
import { findCountries } from './findCountries';

const getIsLoading = ({ countries }: { countries: CountriesState }) => countries.loading;

/** Stale-while-revalidate: shows the device's list at once, and a newer one when there is one. */
function useCountries() {
  const dispatch = useAppDispatch();
  const [countries, setCountries] = useState<CountryRecord[]>([]);
  // Only a change of this number matters: going from 1 to 2 runs the effect again.
  const [attempts, setAttempts] = useState(1);
  useEffect(() => {
    // The answer of the request isn't used directly; the second `show` reads the device again
    // instead. A step that rejects ends the chain, and a list already shown stays.
    const show = () => getLocalCountries().then(setCountries);
    void show()
      .then(() => dispatch(getApiCountries()))
      .then(show);
  }, [dispatch, attempts]);
  return { countries, reload: () => setAttempts(attempts + 1) };
}

/**
 * The id of the row for no country. A missing `active` falls back to it, so that row then counts
 * as the active one.
 */
const NONE = '';

/** Lets the member choose a country, or none. */
export function Country() {
  const { active, onItemPress } = useRouteParams<'Country'>();
  const isLoading = useSelector(getIsLoading);
  const { countries, reload } = useCountries();
  // The condition holds only with an empty list and no request under way, so even an old list from
  // the device is enough to turn it off.
  useRetry(!countries.length && !isLoading, reload);
  const [text, setText] = useState('');
  const navigation = useNavigation();
  useNavigationModalOptions({ title: translate('profileCountry') });
  // Depends on `countries` alone, so typing filters these rows without building them anew.
  const rows = useMemo(() => {
    const none = { id: NONE, name: translate('profileCountryNoneTitle') };
    return [{ ...none, localName: translate('profileCountryNoneSubtitle') }, ...countries];
  }, [countries]);
  const choose = ({ id }: Row) => {
    // The second of two quick taps must not close the editor as well.
    if (!navigation.isFocused()) return;
    // The search goes through `countries`, which doesn't have the added row. Choosing that one
    // finds nothing, and the callback gets `{ id: null }`; otherwise it gets the whole record.
    onItemPress?.(countries.find((country) => country.id === id) ?? { id: null });
    NavigationService.pop();
  };
  const list = (
    <Countries items={findCountries(rows, text)} active={active ?? NONE} onItemPress={choose} />
  );
  return (
    <Container style={styles.screen}>
      <SearchBar
        placeholder={translate('profileCountrySearchHint')}
        onChangeText={setText}
        containerStyle={styles.search}
      />
      {countries.length > 0 && list}
      {!countries.length && (isLoading ? <ActivityIndicator /> : <NotLoaded onRefresh={reload} />)}
    </Container>
  );
}

const styles = StyleSheet.create({
  screen: readableColumn,
  search: { margin: spacing.l, marginBottom: spacing.s },
});
