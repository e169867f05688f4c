/*
 * Draws one action sheet: an optional title, a list of options that scrolls when space is short,
 * and the cancel option apart below a line. A press does not call the sheet's handler directly. It
 * hands close a callback, so the owner decides whether the answer still counts and starts hiding
 * the sheet first.
 */
import { useContext } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import type { ActionSheet } from '../../platform/dialogs/dialogQueue';
import { getReadableColor } from '../theme/colors';
import { elevation, radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';

type ActionSheetPanelProps = { sheet: ActionSheet; close: (answer?: () => void) => void };

export function ActionSheetPanel({ sheet, close }: ActionSheetPanelProps) {
  const { title, options, cancelButtonIndex, destructiveButtonIndex, onSelect } = sheet;
  // Pairs a text with its place in the caller's list, since onSelect expects that number even
  // after cancel is taken out. With Cancel at 0 and Open at 1, Open is drawn first but still
  // answers 1.
  const entries = options.map((text, index) => ({ text, index }));
  // Stays undefined without a cancelButtonIndex; then the filter below drops nothing and the
  // separate row is left out.
  const cancel = entries.find(({ index }) => index === cancelButtonIndex);
  const choose = (index: number) => close(() => onSelect(index));
  const { contrast } = useTheme().colors;
  // Reads the context itself, so a tree without a safe area provider gives 0 here instead of an
  // error.
  const bottom = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  // The bottom padding is at least 24 and keeps 8 clear of the inset: an inset of 34 gives 42,
  // none gives 24.
  return (
    <View style={[styles.sheet, { paddingBottom: Math.max(24, bottom + 8) }]}>
      {!!title && (
        <Text numberOfLines={4} style={styles.sheetTitle}>
          {title}
        </Text>
      )}
      <ScrollView style={styles.shrink}>
        {entries
          .filter((entry) => entry !== cancel)
          .map(({ text, index }) => (
            <SheetOption
              key={index}
              text={text}
              color={index === destructiveButtonIndex ? Palette.RED_1 : Palette.BLACK_87}
              onPress={() => choose(index)}
            />
          ))}
      </ScrollView>
      {cancel && (
        <View style={styles.cancel}>
          <SheetOption
            text={cancel.text}
            color={getReadableColor(contrast)}
            strong
            onPress={() => choose(cancel.index)}
          />
        </View>
      )}
    </View>
  );
}

type SheetOptionProps = { text: string; color: string; strong?: boolean; onPress: () => void };

/**
 * One row that can be pressed. The caller picks the colour, and strong only makes the letters
 * heavier, as for cancel.
 */
function SheetOption({ text, color, strong, onPress }: SheetOptionProps) {
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [styles.option, pressed && styles.optionPressed]}
    >
      <Text style={[styles.optionText, { color }, strong && styles.strong]}>{text}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  sheet: {
    flexShrink: 1,
    overflow: 'hidden',
    paddingTop: spacing.s,
    backgroundColor: Palette.WHITE,
    borderTopLeftRadius: radii.l,
    borderTopRightRadius: radii.l,
    ...elevation.floating,
  },
  shrink: { flexGrow: 0, flexShrink: 1 },
  sheetTitle: {
    fontSize: 13,
    lineHeight: 18,
    color: Palette.BLACK_60,
    // Browsers would show a fifth line in the padding.
    marginHorizontal: spacing.xl,
    marginVertical: spacing.m,
  },
  option: {
    minHeight: 52,
    paddingHorizontal: spacing.xl,
    paddingVertical: spacing.m,
    justifyContent: 'center',
  },
  optionPressed: { backgroundColor: Palette.LIGHTGRAY2 },
  optionText: { fontSize: 17, lineHeight: 24 },
  cancel: {
    borderTopWidth: 1,
    borderTopColor: Palette.LIGHTGRAY4,
    marginTop: spacing.s,
    paddingTop: spacing.s,
  },
  strong: { fontWeight: '600' },
});
