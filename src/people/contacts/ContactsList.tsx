/*
 * Turns the contacts kept in Redux into one searchable list of headings, requests and contacts.
 * getContactRows flattens the three groups into typed rows, and renderRow picks the component for
 * each by its type. As long as the store holds nobody at all, Nobody takes the place of the whole
 * page and tells loading, failure and a truly empty list apart. Loading itself is left to the
 * parent, which is reached through onReload.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { NavigationService } from '../../app/NavigationService';
import { getCurrentEvent } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { ImageAssets } from '../../components/images/ImageAssets';
import { SearchBar } from '../../components/inputs/SearchBar';
import { LongList } from '../../components/lists/LongList';
import { SectionHeader } from '../../components/lists/SectionHeader';
import { UserListItem, type BackendUser } from '../../components/people/UserListItem';
import { EmptyView } from '../../components/screen/EmptyView';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { NoResults } from '../../components/screen/NoResults';
import { readableColumn, spacing } from '../../components/theme/layout';
import { getContactRows, type ContactRow } from './contactRows';
import type { WithContacts } from './contactsState';
import { RequestRow } from './RequestRow';

/**
 * Requests and contacts share this handler. It uses no component state, so it can live out here
 * and stay the same function for each row.
 */
const openProfile = ({ id }: BackendUser) =>
  NavigationService.navigate({
    stackName: 'PersonalScreenStack',
    screenName: 'UserDetails',
    params: { id },
  });

const getContactsState = ({ contacts }: WithContacts) => contacts;
/**
 * Like typeOf and renderRow, defined outside the component, so LongList gets the same functions on
 * every render.
 */
const keyOf = ({ key }: ContactRow) => key;
const typeOf = ({ type }: ContactRow) => type;

/**
 * Headings go first because they have a title but no entry. What remains is a request or a
 * contact, and both carry a person.
 */
function renderRow(row: ContactRow) {
  if (row.type === 'heading') return <SectionHeader title={row.title} />;
  const Row = row.type === 'request' ? RequestRow : ContactRowItem;
  return <Row entry={row.entry} onPress={openProfile} />;
}

type ItemProps = { entry: BackendUser; onPress: (user: BackendUser) => void };
/**
 * Takes the same props as RequestRow, so renderRow can use either without telling them apart
 * again.
 */
const ContactRowItem = ({ entry, onPress }: ItemProps) => (
  <UserListItem item={entry} onPress={onPress} />
);

/** Requests and contacts, which one search narrows. */
export function ContactsList({ onReload }: { onReload: () => void }) {
  const { data, getContactsRequest } = useSelector(getContactsState);
  const { name: eventName } = useSelector(getCurrentEvent);
  const [search, setSearch] = useState('');
  const rows = useMemo(
    () => getContactRows(data, { search, eventName }),
    [data, search, eventName],
  );
  // Looks at the unfiltered groups and not at rows. A search without a hit must keep the search
  // bar, or its text could no longer be changed; it leads to NoResults instead.
  const isEmpty = !data.pending.length && !data.attending.length && !data.other.length;
  // Stands below all hooks, since React needs them in the same order on each render. Contacts that
  // are already there also stay visible while a reload runs or after it fails.
  if (isEmpty) return <Nobody {...getContactsRequest} onReload={onReload} />;
  return (
    <View style={styles.page}>
      <View style={styles.search}>
        <SearchBar
          useValue
          value={search}
          placeholder={translate('contactsSearchHint')}
          onChangeText={setSearch}
        />
      </View>
      {rows.length ? (
        <LongList entries={rows} keyOf={keyOf} typeOf={typeOf} renderEntry={renderRow} />
      ) : (
        <NoResults />
      )}
    </View>
  );
}

type NobodyProps = { loading: boolean; error: string; onReload: () => void };

/**
 * Loading is checked first, so a retry shows the spinner even if the last error is still set. The
 * empty message is left for a request that neither runs nor has failed.
 */
function Nobody({ loading, error, onReload }: NobodyProps) {
  if (loading) return <ActivityIndicator />;
  if (error) return <NotLoaded onRefresh={onReload} />;
  return (
    <EmptyView
      title={translate('contactsMessageEmptyState')}
      imageSource={ImageAssets.chatEmptyState}
      showTapToRefresh={false}
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  search: { ...readableColumn, padding: spacing.l, paddingBottom: spacing.s },
});
