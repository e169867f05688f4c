/*
 * Lays out a row as two sibling buttons: a wide one that opens the object and, with showSave, a
 * bookmark. It keeps no state of its own: the bookmark reports its press, and the caller passes
 * the new isSaved back.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { SaveButton } from '../buttons/SaveButton';
import { Touchable } from '../buttons/Touchable';
import { NO_SLOP, rowStyles } from './rowStyles';

/**
 * A null or missing isSaved is drawn as unchecked.
 */
export type SaveProps = {
  isSaved?: boolean | null;
  onSavePressed?: () => void;
  showSave?: boolean;
};

type SavableRowProps = SaveProps & { onPress: () => void; children: ReactNode };

/** A row that begins with a picture and opens its object; the bookmark stands beside it. */
export function SavableRow(props: SavableRowProps) {
  // Without showSave the main part also takes lastPart, as no bookmark follows to bring the right
  // margin.
  const { onPress, isSaved, onSavePressed, showSave, children } = props;
  return (
    <View style={rowStyles.row}>
      <Touchable
        onPress={onPress}
        unstable_pressDelay={50}
        style={[rowStyles.main, !showSave && rowStyles.lastPart]}
      >
        {children}
      </Touchable>
      {showSave && (
        <SaveButton
          isChecked={!!isSaved}
          onPress={() => onSavePressed?.()}
          buttonStyle={[rowStyles.save, rowStyles.saveBesidePicture]}
          hitSlop={NO_SLOP}
        />
      )}
    </View>
  );
}
