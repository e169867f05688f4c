import BottomSheet, { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import type { PlaceSheetProps } from './placeSheetTypes';
import { Grip, SheetHeader } from './SheetHeader';

/** Lies over the lower edge of the map and can be pulled over all of it. */
export const PlaceSheet = ({ title, low, onClose, children }: PlaceSheetProps) => (
  <GestureHandlerRootView style={StyleSheet.absoluteFill} pointerEvents="box-none">
    <BottomSheet snapPoints={[low, '100%']} enableDynamicSizing={false} handleComponent={Grip}>
      <BottomSheetScrollView stickyHeaderIndices={[0]}>
        <SheetHeader title={title} onClose={onClose} />
        {children}
      </BottomSheetScrollView>
    </BottomSheet>
  </GestureHandlerRootView>
);
