/*
 * Lists what the store holds of the society under the app's name. After the first drawing the
 * screen dispatches a load; what that puts into the store comes back through the selector and
 * redraws the list, so the screen keeps no state of its own.
 */
import { useEffect } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';

import { APP_NAME } from '../app/properties';
import { getSocietyData } from '../app/selectors';
import { useAppDispatch } from '../app/useAppDispatch';
import { LargeText, SmallText, XLargeText } from '../components/text/texts';
import { CONTENT_WIDTH, spacing } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';
import { loadSocietyData } from '../society/societyActions';
import type { SocietyGridEntry } from '../society/societyState';

function Tile({ tile }: { tile: SocietyGridEntry }) {
  return (
    <View style={styles.tile} testID="tile">
      <LargeText text={tile.name} />
      {tile.subtitle ? <SmallText text={tile.subtitle} withOpacity /> : null}
    </View>
  );
}

/** What the society offers, as a plain list. */
export function FirstScreen() {
  const tiles = useSelector(getSocietyData);
  const dispatch = useAppDispatch();
  // The later `paddingTop` replaces the upper side of the content's `padding`: with an inset of 40
  // the heading starts at 40 plus `spacing.xl`.
  const { top } = useSafeAreaInsets();
  useEffect(() => {
    void dispatch(loadSocietyData());
  }, [dispatch]);
  // A tile's key is its `_id`, else its `id`, else its place in the list, so the third tile
  // without either gets "2".
  return (
    <FlatList
      style={styles.list}
      contentContainerStyle={[styles.content, { paddingTop: top + spacing.xl }]}
      data={tiles}
      keyExtractor={(tile, index) => tile._id ?? tile.id ?? String(index)}
      ListHeaderComponent={<XLargeText text={APP_NAME} role="heading" />}
      renderItem={({ item }) => <Tile tile={item} />}
    />
  );
}

const styles = StyleSheet.create({
  list: { flex: 1, backgroundColor: Palette.WHITE },
  content: { width: '100%', maxWidth: CONTENT_WIDTH, alignSelf: 'center', padding: spacing.l },
  tile: { minHeight: 56, justifyContent: 'center', paddingVertical: spacing.m },
});
