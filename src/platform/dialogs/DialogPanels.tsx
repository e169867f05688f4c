/*
 * Draws the inside of a dialog: an alert with its text above its buttons, or an action sheet with
 * its options in a list and the cancel entry below. Neither panel keeps state or runs a callback
 * itself. A press hands the callback to `close`, and the owner of the dialog decides whether it
 * still counts.
 */
import { useContext } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import type { ActionSheet, Alert, AlertButton } from './dialogQueue';

/**
 * `close` without an answer just closes, as for an alert button that has no `onPress`.
 */
type PanelProps = { tintColor: string; close: (answer?: () => void) => void };

const DESTRUCTIVE = '#c40000';
const TEXT = 'rgba(0, 0, 0, 0.87)';

export function AlertPanel({ alert, tintColor, close }: PanelProps & { alert: Alert }) {
  const { title, message, buttons } = alert;
  // Two short answers share a row: "Cancel" and "Delete" do, but one text of 15 characters puts
  // both below each other, and so does a third button. A button without text counts as 0
  // characters, though it is drawn as "OK".
  const besides = buttons.length <= 2 && buttons.every(({ text = '' }) => text.length <= 14);
  return (
    <View style={styles.alert}>
      <ScrollView contentContainerStyle={styles.alertText} style={styles.shrink}>
        {title !== '' && (
          <Text role="heading" style={styles.title}>
            {title}
          </Text>
        )}
        {!!message && <Text style={styles.message}>{message}</Text>}
      </ScrollView>
      <View style={[styles.buttons, besides && styles.besides]}>
        {buttons.map((button, index) => (
          <Choice
            key={index}
            button={button}
            tintColor={tintColor}
            filled={isMain(buttons, index)}
            grow={besides}
            onPress={() => close(button.onPress)}
          />
        ))}
      </View>
    </View>
  );
}

// The last answer that is no refusal is the one most people want.
function isMain(buttons: AlertButton[], index: number): boolean {
  // For a cancel button followed by "Save" this is 1, and for "Save" followed by a cancel button
  // 0. If all are cancel buttons it is -1, and the last one is filled instead, so that one button
  // always stands out.
  const main = buttons.findLastIndex(({ style }) => style !== 'cancel');
  return index === (main < 0 ? buttons.length - 1 : main);
}

type ChoiceProps = {
  button: AlertButton;
  tintColor: string;
  filled: boolean;
  grow: boolean;
  onPress: () => void;
};

function Choice({ button, tintColor, filled, grow, onPress }: ChoiceProps) {
  const destructive = button.style === 'destructive';
  // Counts only for the filled button. A destructive one that is not filled keeps the grey ground
  // and shows its red in the text.
  const fill = destructive ? DESTRUCTIVE : tintColor;
  const color = filled ? '#ffffff' : destructive ? DESTRUCTIVE : TEXT;
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.choice,
        grow && styles.grow,
        { backgroundColor: filled ? fill : '#f0f0f2' },
        pressed && styles.pressed,
      ]}
    >
      <Text style={[styles.choiceText, { color }]}>{button.text ?? 'OK'}</Text>
    </Pressable>
  );
}

export function ActionSheetPanel({ sheet, tintColor, close }: PanelProps & { sheet: ActionSheet }) {
  const { title, options, cancelButtonIndex, destructiveButtonIndex, onSelect } = sheet;
  // The index is taken before the cancel entry leaves the list, as `onSelect` expects places in
  // `options`. With "Cancel", "Edit", "Delete" and cancel at 0, "Edit" is drawn first but still
  // answers 1.
  const entries = options.map((text, index) => ({ text, index }));
  // Without a cancel index, or with one outside the list, nothing is found: the filter below then
  // keeps every entry and no separate row is drawn.
  const cancel = entries.find(({ index }) => index === cancelButtonIndex);
  const choose = (index: number) => close(() => onSelect(index));
  // Read from the context itself, which may be null: without a provider the inset counts as 0. The
  // padding below is then 24; an inset of 34 makes it 42, which keeps the last row above the
  // system's bar.
  const bottom = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  return (
    <View style={[styles.sheet, { paddingBottom: Math.max(24, bottom + 8) }]}>
      {!!title && <Text style={styles.sheetTitle}>{title}</Text>}
      <ScrollView style={styles.shrink}>
        {entries
          .filter((entry) => entry !== cancel)
          .map(({ text, index }) => (
            <SheetOption
              key={index}
              text={text}
              color={index === destructiveButtonIndex ? DESTRUCTIVE : TEXT}
              onPress={() => choose(index)}
            />
          ))}
      </ScrollView>
      {cancel && (
        <View style={styles.cancel}>
          <SheetOption
            text={cancel.text}
            color={tintColor}
            strong
            onPress={() => choose(cancel.index)}
          />
        </View>
      )}
    </View>
  );
}

/**
 * `strong` marks the cancel entry, which stands apart from the scrolling options and so stays in
 * sight however long the list is.
 */
type SheetOptionProps = { text: string; color: string; strong?: boolean; onPress: () => void };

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

/**
 * `as const` keeps "hidden" a literal type, which the styles that spread this need. The clipping
 * keeps a pressed option's grey inside the rounded corners.
 */
const panel = {
  backgroundColor: '#ffffff',
  boxShadow: '0 8px 32px rgba(0, 0, 0, 0.24)',
  overflow: 'hidden',
} as const;

/**
 * `shrink` goes with the `flexShrink` of both panels: a scroll view is as tall as its content
 * while there is room and gives way when there is not, so long texts scroll and the buttons stay
 * visible. `grow` gives both buttons of a row the same width.
 */
const styles = StyleSheet.create({
  alert: {
    ...panel,
    borderRadius: 16,
    alignSelf: 'center',
    width: '100%',
    maxWidth: 400,
    flexShrink: 1,
  },
  shrink: { flexGrow: 0, flexShrink: 1 },
  alertText: { paddingHorizontal: 24, paddingTop: 24, gap: 8 },
  title: { fontSize: 18, lineHeight: 24, fontWeight: '600', color: TEXT },
  message: { fontSize: 15, lineHeight: 22, color: 'rgba(0, 0, 0, 0.7)' },
  buttons: { padding: 24, paddingTop: 20, gap: 8 },
  besides: { flexDirection: 'row' },
  grow: { flex: 1 },
  choice: {
    minHeight: 44,
    borderRadius: 22,
    paddingHorizontal: 16,
    paddingVertical: 10,
    alignItems: 'center',
    justifyContent: 'center',
  },
  choiceText: { fontSize: 15, fontWeight: '600', textAlign: 'center' },
  pressed: { opacity: 0.6 },
  sheet: {
    ...panel,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    paddingTop: 8,
    flexShrink: 1,
  },
  sheetTitle: {
    fontSize: 13,
    lineHeight: 18,
    color: 'rgba(0, 0, 0, 0.6)',
    paddingHorizontal: 24,
    paddingVertical: 12,
  },
  option: { minHeight: 52, paddingHorizontal: 24, paddingVertical: 12, justifyContent: 'center' },
  optionPressed: { backgroundColor: 'rgba(0, 0, 0, 0.06)' },
  optionText: { fontSize: 17, lineHeight: 24 },
  cancel: { borderTopWidth: 1, borderTopColor: '#ebedf0', marginTop: 8, paddingTop: 8 },
  strong: { fontWeight: '600' },
});
