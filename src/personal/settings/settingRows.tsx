/*
 * Draws the two kinds of rows on the settings page: one with a switch and one that opens a list of
 * answers. Both build on `Row`, which sets the icon beside the title and whatever the caller puts
 * below it. Neither keeps a value of its own: they show what they are given and report a wish
 * through `onChange`, so the parent has to pass the new value back before the row changes.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Switch, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { LargeText, MediumText, SmallText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { showActionSheet } from '../../platform/dialogs/dialog';

type RowProps = { iconName: string; iconType?: string; title: string; subtitle: string };

/**
 * Takes `subtitle` with the other row properties but doesn't draw it: the callers pass it as a
 * child, each in its own text size.
 */
function Row({ iconName, iconType, title, children }: RowProps & { children: ReactNode }) {
  return (
    <View style={styles.row}>
      <Icon type={iconType} name={iconName} color={Palette.BLACK_87} />
      <View style={styles.content}>
        <LargeText text={title} style={styles.title} />
        {children}
      </View>
    </View>
  );
}

type ItemProps = RowProps & {
  switchValue: boolean;
  onChange: (isOn: boolean) => void;
  disabled?: boolean;
};

/** A setting that is on or off. */
export function Item({ switchValue, onChange, disabled, ...row }: ItemProps) {
  const { primary } = useTheme().colors;
  // The words report the opposite of the present value, just as the switch would. They are kept
  // out of the focus order and away from screen readers, so the setting isn't announced twice; the
  // switch carries the title as its label instead.
  return (
    <View style={styles.withSwitch}>
      {/* Some systems have small switches: fingers press the words, too. */}
      <Touchable
        role={undefined}
        accessible={false}
        tabIndex={-1}
        disabled={disabled}
        onPress={() => onChange(!switchValue)}
        style={styles.content}
      >
        <Row {...row}>
          <SmallText text={row.subtitle} style={styles.subtitle} />
        </Row>
      </Touchable>
      <Switch
        value={switchValue}
        onValueChange={onChange}
        disabled={disabled}
        aria-label={row.title}
        trackColor={{ true: primary, false: Palette.GRAY1 }}
        thumbColor={Palette.WHITE}
        {...THUMB_WHILE_ON}
      />
    </View>
  );
}

type ItemMultipleProps = RowProps & {
  options: string[];
  /** Index of the present choice. */
  chosen: number;
  actionTitle: string;
  /** Without it the choice is somebody else's. */
  onChange?: (index: number) => void;
};

/** A setting with several answers. */
export function ItemMultiple({
  options,
  chosen,
  actionTitle,
  onChange,
  ...row
}: ItemMultipleProps) {
  // Cancel is added behind the options, so its index equals their number. With two options it is
  // 2, which fails `index < options.length`, and `onChange` isn't called.
  const choose = () =>
    showActionSheet(
      {
        title: actionTitle,
        options: [...options, translate('cancelBtnText')],
        cancelButtonIndex: options.length,
      },
      (index) => index < options.length && onChange?.(index),
    );
  // Without `onChange` the box can't be pressed and loses its arrow, but still shows the present
  // choice. The label joins title and choice, since the box alone would only name the answer.
  return (
    <Row {...row}>
      {!!row.subtitle && <MediumText text={row.subtitle} style={styles.subtitle} />}
      <Touchable
        aria-label={`${row.title}: ${options[chosen]}`}
        disabled={!onChange}
        onPress={choose}
        style={styles.box}
      >
        <LargeText text={options[chosen]} style={styles.content} />
        {onChange && <Icon name="arrow-drop-down" />}
      </Touchable>
    </Row>
  );
}

// Browsers have a colour of their own for it, which the type does not know.
const THUMB_WHILE_ON: object = { activeThumbColor: Palette.WHITE };

/**
 * `content` takes the width that is left, which keeps the switch and the arrow at the right edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.l, padding: spacing.l },
  withSwitch: { flexDirection: 'row', alignItems: 'center', paddingRight: spacing.l },
  content: { flex: 1 },
  title: { fontWeight: '500' },
  subtitle: { color: Palette.GRAY3, marginTop: spacing.xs },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
    marginTop: spacing.m,
    paddingHorizontal: spacing.m,
    borderRadius: 6,
    backgroundColor: Palette.LIGHTGRAY4,
  },
});
