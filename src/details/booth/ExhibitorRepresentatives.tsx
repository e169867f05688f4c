/*
 * Loads the profiles and friendships behind an exhibitor and lists them as cards.
 * useRepresentatives holds the people loaded so far and a failure flag, and its reload serves the
 * first load, the retry, the refresh buttons and the cards after a contact action. Partial results
 * are shown with a notice below them; only when nothing has ever been loaded does the notice or
 * the spinner take the whole place.
 */
import { useCallback, useEffect, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { useRetry } from '../../app/hooks/useRetry';
import { isGone } from '../../app/requests/httpClient';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { readableColumn, spacing } from '../../components/theme/layout';
import type { DetailItem } from '../../content/queries/detailItem';
import { usersApi } from '../../profile/usersApi';
import { representativesOf } from '../representatives';
import { ExhibitorRepresentativeItem, type Representative } from './ExhibitorRepresentativeItem';

/**
 * Both requests must succeed for a person to count as loaded. They run side by side, with
 * hideAlert set because failures are shown in the list itself.
 */
async function loadOne(id: number): Promise<Representative> {
  const asked = { id, hideAlert: true };
  const [user, friendship] = await Promise.all([
    usersApi.getUser(asked),
    usersApi.getFriendship(asked),
  ]);
  return { ...user, friendship: friendship ?? {} };
}

/** One whose account is gone leaves the others in place. */
async function load(ids: number[]) {
  const answers = await Promise.allSettled(ids.map(loadOne));
  const people = answers.flatMap((one) => (one.status === 'fulfilled' ? one.value : []));
  // Gone accounts do not count as failures, since asking again would not bring them back. Two
  // people loaded and one gone is whole; two loaded and one timed out is not, and calls for a
  // retry.
  const isWhole = answers.every((one) => one.status === 'fulfilled' || isGone(one.reason));
  if (!people.length) throw new Error('No representative could be loaded.');
  return { people, isWhole };
}

function useRepresentatives(exhibitor: DetailItem) {
  const [people, setPeople] = useState<Representative[]>();
  const [hasFailed, setHasFailed] = useState(false);
  // The ids become text, such as "3,7", so that reload depends on their values. A new exhibitor
  // object with the same people then causes no second load.
  const ids = representativesOf(exhibitor)
    .map(({ id }) => id)
    .join();
  const reload = useCallback(
    () =>
      load(ids.split(',').map(Number)).then(
        (loaded) => {
          // Only a successful load replaces the people. When a later reload fails altogether, the
          // earlier cards stay and just the flag changes.
          setPeople(loaded.people);
          setHasFailed(!loaded.isWhole);
        },
        () => setHasFailed(true),
      ),
    [ids],
  );
  useEffect(() => void reload(), [reload]);
  return { people, hasFailed, reload };
}

/** The people behind an exhibitor, and the way to get to know them. */
export function ExhibitorRepresentatives({ exhibitor }: { exhibitor: DetailItem }) {
  const { people, hasFailed, reload } = useRepresentatives(exhibitor);
  useRetry(hasFailed, reload);
  if (!people && hasFailed) return <NotLoaded onRefresh={() => void reload()} />;
  if (!people) return <ActivityIndicator />;
  return (
    <ScrollView contentContainerStyle={styles.grid}>
      {people.map((person) => (
        <ExhibitorRepresentativeItem
          key={person.id}
          representative={person}
          onContactActionPerformed={reload}
        />
      ))}
      {hasFailed && (
        <NotLoaded showImage={false} onRefresh={() => void reload()} style={styles.missing} />
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  grid: {
    ...readableColumn,
    flexDirection: 'row',
    flexWrap: 'wrap',
    paddingTop: spacing.l,
    paddingRight: spacing.l,
  },
  missing: { width: '100%' },
});
