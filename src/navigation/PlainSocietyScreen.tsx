/*
 * Lists the society's tiles and asks for fresh data when the screen mounts. The answer to that
 * request is not used here: the tiles come from the store, so those already there show at once,
 * and the list follows when the store changes. Pressing a tile hands the whole entry to the
 * installation handler.
 */
import { useEffect } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';

import { APP_NAME } from '../app/properties';
import { getSocietyData } from '../app/selectors';
import { useAppDispatch } from '../app/useAppDispatch';
import { Touchable } from '../components/buttons/Touchable';
import { useNavigationScreenOptions } from '../components/screen/useNavigationScreenOptions';
import { LargeText, SmallText } from '../components/text/texts';
import { CONTENT_WIDTH, spacing } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';
import { handleEventInstallation } from '../society/opening/handleEventInstallation';
import { loadSocietyData } from '../society/societyActions';
import type { SocietyGridEntry } from '../society/societyState';

function Tile({ tile }: { tile: SocietyGridEntry }) {
  // The subtitle's condition yields null for an empty text, where a plain && would put the empty
  // string itself among the children.
  return (
    <Touchable style={styles.tile} testID="tile" onPress={() => void handleEventInstallation(tile)}>
      <LargeText text={tile.name} />
      {tile.subtitle ? <SmallText text={tile.subtitle} withOpacity /> : null}
    </Touchable>
  );
}

/** What the society offers, as a plain list, until its home is there. */
export function PlainSocietyScreen() {
  const tiles = useSelector(getSocietyData);
  const dispatch = useAppDispatch();
  useNavigationScreenOptions({ title: APP_NAME });
  // The store's dispatch stays the same between renders, so this runs once per mount and not after
  // each change of the tiles.
  useEffect(() => {
    void dispatch(loadSocietyData());
  }, [dispatch]);
  // A tile without either id is keyed by its position, so its key changes when the order does.
  return (
    <FlatList
      style={styles.list}
      contentContainerStyle={styles.content}
      data={tiles}
      keyExtractor={(tile, index) => tile._id ?? tile.id ?? String(index)}
      renderItem={({ item }) => <Tile tile={item} />}
    />
  );
}

/**
 * The list's background fills the screen, while its content stops growing at the maximum width and
 * stays centred.
 */
const styles = StyleSheet.create({
  list: { flex: 1, backgroundColor: Palette.WHITE },
  content: { width: '100%', maxWidth: CONTENT_WIDTH, alignSelf: 'center', padding: spacing.l },
  tile: { minHeight: 56, justifyContent: 'center', paddingVertical: spacing.m },
});
