/*
 * Connects `SaveAction` to the saved state of one item, read through `useIsSaved` and changed
 * through `featureCalls`.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { featureCalls } from '../../app/featureCalls';
import { useIsSaved, type Savable } from '../rows/useIsSaved';
import { SaveAction } from './SaveAction';

type SaveItemButtonProps = { item: Savable; containerStyle?: StyleProp<ViewStyle> };

/** Saves an object of the open event, or takes that back. */
export function SaveItemButton({ item, containerStyle }: SaveItemButtonProps) {
  // The press sends the opposite of this value as `forceFlag`: an item shown as saved sends false,
  // so the request matches what the user saw.
  const isSaved = useIsSaved(item);
  return (
    <SaveAction
      isSaved={isSaved}
      onSave={() => void featureCalls.toggleFavoriteItem({ item, forceFlag: !isSaved })}
      containerStyle={[styles.button, containerStyle]}
    />
  );
}

const styles = StyleSheet.create({ button: { alignSelf: 'center' } });
