import BottomSheet, {
  BottomSheetScrollView,
  type BottomSheetScrollViewMethods,
} from '@gorhom/bottom-sheet';
import { useCallback, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { TOUCH_TARGET } from '../../components/theme/layout';
import type { PlaceSheetProps } from './placeSheetTypes';
import { Grip, SheetHeader } from './SheetHeader';
import { SheetScroll } from './sheetScroll';

/** Lies over the lower edge of the map and can be pulled over all of it. */
export function PlaceSheet({ title, low, onClose, children }: PlaceSheetProps) {
  const scroller = useRef<BottomSheetScrollViewMethods>(null);
  const scrollTo = useCallback(
    // The header, which is a part of what scrolls, stays at the top.
    (top: number) => scroller.current?.scrollTo({ y: top - TOUCH_TARGET, animated: false }),
    [],
  );
  return (
    <GestureHandlerRootView style={StyleSheet.absoluteFill} pointerEvents="box-none">
      <BottomSheet snapPoints={[low, '100%']} enableDynamicSizing={false} handleComponent={Grip}>
        <BottomSheetScrollView ref={scroller} stickyHeaderIndices={[0]}>
          <SheetHeader title={title} onClose={onClose} />
          <SheetScroll value={scrollTo}>{children}</SheetScroll>
        </BottomSheetScrollView>
      </BottomSheet>
    </GestureHandlerRootView>
  );
}
