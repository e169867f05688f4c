/*
 * Provides the action rows of an event's page: open and remove for an installed event, install for
 * one that isn't. The buttons hold no state; the caller passes in what is busy or disabled and
 * gets the presses back through callbacks. Both rows add the same spinner at their end while work
 * is under way.
 */
import { StyleSheet, View } from 'react-native';

import { GENERATING_SCREENSHOTS } from '../../app/constants';
import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { SlowSpinner } from '../../components/icons/SlowSpinner';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { FONT_FAMILY_SYSTEM } from '../../components/theme/textStyles';
import type { SocietyGridEntry } from '../../society/societyState';
import { Requirements } from './Requirements';

export const Waiting = () => <SlowSpinner style={styles.waiting} />;

type InstalledButtonsProps = {
  isBusy: boolean;
  color: string;
  disabled: boolean;
  onOpen: () => void;
  onUninstall: () => void;
};

export function InstalledButtons(props: InstalledButtonsProps) {
  const { color, isBusy, onOpen, onUninstall } = props;
  // Busy blocks both buttons, so that opening and removing can't be started over each other from
  // here.
  const disabled = props.disabled || isBusy;
  // Shared by both buttons to keep them alike; only the filled look sets opening apart from
  // removing.
  const look = { tintColor: color, disabled, buttonStyle: styles.button, titleStyle: styles.title };
  return (
    <View style={styles.row}>
      <DefaultButton {...look} filled title={translate('eventButtonOpenTitle')} onPress={onOpen} />
      <DefaultButton {...look} title={translate('eventButtonRemoveTitle')} onPress={onUninstall} />
      {isBusy && <Waiting />}
    </View>
  );
}

type InstallButtonProps = {
  isBusy: boolean;
  event: SocietyGridEntry;
  size: number;
  color: string;
  disabled: boolean;
  isComingSoon: boolean;
  onInstall: () => void;
};

/** The way into a new event, beside what it asks for. */
export function InstallButton(props: InstallButtonProps) {
  const { event, size, color, isBusy, isComingSoon, onInstall } = props;
  // The screenshot flag overrules all three reasons, so the button then keeps its enabled look
  // even when, say, isBusy is true. An event that is coming soon still gets the gray tint and its
  // own title, as those depend on isComingSoon alone.
  const disabled = (props.disabled || isBusy || isComingSoon) && !GENERATING_SCREENSHOTS;
  return (
    <View style={[styles.row, styles.withTexts]}>
      <DefaultButton
        filled
        testID="installEvent"
        tintColor={isComingSoon ? Palette.GRAY1 : color}
        disabled={disabled}
        disabledBgColor={Palette.GRAY1}
        noBorder={disabled}
        buttonStyle={styles.button}
        titleStyle={[styles.title, disabled && styles.disabledTitle]}
        title={translate(isComingSoon ? 'eventComingSoonTitle' : 'eventButtonInstallTitle')}
        onPress={onInstall}
      />
      {!isComingSoon && <Requirements event={event} size={size} />}
      {isBusy && <Waiting />}
    </View>
  );
}

/**
 * In the install row withTexts comes after row in the style array, so its nowrap and wider gap
 * win, and the requirements stay beside the button.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.s },
  withTexts: { flexWrap: 'nowrap', gap: spacing.l },
  button: { minHeight: 48, minWidth: 120, paddingHorizontal: spacing.xl },
  title: { fontFamily: FONT_FAMILY_SYSTEM, fontWeight: '500', fontSize: 15 },
  waiting: { flexGrow: 0 },
  disabledTitle: { color: Palette.BLACK_38 },
});
