/*
 * Shows the button components side by side in their variants: filled, rounded, disabled, loading,
 * with icons and with menus. Most examples are fixed and share one handler that does nothing; the
 * button group and the save buttons are components with state, so that a press can be seen to
 * change them.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ButtonGroup } from '../../src/components/buttons/ButtonGroup';
import { ButtonWithLeftIcon } from '../../src/components/buttons/ButtonWithLeftIcon';
import { DefaultButton } from '../../src/components/buttons/DefaultButton';
import { ExtendedTapAreaButton } from '../../src/components/buttons/ExtendedTapAreaButton';
import { MenuButton } from '../../src/components/buttons/MenuButton';
import { SaveButton } from '../../src/components/buttons/SaveButton';
import { Icon } from '../../src/components/icons/Icon';
import type { Examples } from '../examples';

/**
 * Stands in wherever a button needs a handler but the example has nothing to do.
 */
const pressed = () => undefined;

/**
 * The first group gets its selected index from here and reports presses back through onSelect,
 * starting with "List" at 0. The second passes -1, which matches neither of its buttons, and has
 * no onSelect, so it stays unselected.
 */
function Groups() {
  const [selected, select] = useState(0);
  return (
    <>
      <ButtonGroup
        buttons={[
          { iconName: 'format-list-bulleted', title: 'List' },
          { iconName: 'table', title: 'Table' },
        ]}
        selectedIndex={selected}
        onSelect={select}
      />
      <ButtonGroup
        separatedByBorder
        selectedIndex={-1}
        buttons={[{ title: 'Accept' }, { title: 'Decline' }]}
      />
    </>
  );
}

/**
 * All three buttons share one state, and the middle one shows its opposite. Both looks are
 * therefore in view at any time, and pressing any of them flips all three.
 */
function SaveButtons() {
  const [saved, setSaved] = useState(false);
  const toggle = () => setSaved(!saved);
  return (
    <View style={styles.row}>
      <SaveButton isChecked={saved} onPress={toggle} />
      <SaveButton isChecked={!saved} showLabel onPress={toggle} />
      <SaveButton
        isChecked={saved}
        iconSaved="account"
        iconNotSaved="account-plus-outline"
        onPress={toggle}
      />
    </View>
  );
}

/**
 * In the menus, destructiveButtonIndex counts within options, Cancel included: in Cancel, Open,
 * Remove the 2 means Remove. The menus without such an entry pass -1. When adding an option before
 * the destructive one, move the index along with it. Titles must stay unique, since they are the
 * keys of this record; two buttons inside an example may share the title "Disabled".
 */
export const buttons: Examples = {
  'Default button': () => (
    <View style={styles.row}>
      <DefaultButton title="Outline" onPress={pressed} />
      <DefaultButton title="Filled" filled onPress={pressed} />
      <DefaultButton title="Rounded" filled rounded onPress={pressed} />
      <DefaultButton title="Cancel" isCancel rounded onPress={pressed} />
      <DefaultButton title="With icon" icon="calendar-plus" onPress={pressed} />
      <DefaultButton title="Check in" icon="check-in" customIcon filled onPress={pressed} />
      <DefaultButton title="Tinted" tintColor="#a33f93" onPress={pressed} />
      <DefaultButton title="Disabled" disabled onPress={pressed} />
      <DefaultButton title="Disabled" disabled filled icon="lock" onPress={pressed} />
    </View>
  ),
  'Button with an icon': () => (
    <>
      <ButtonWithLeftIcon title="Sign in" iconName="person" iconColor="#555" onPress={pressed} />
      <ButtonWithLeftIcon
        title="Continue with your society"
        bgColor="#054289"
        iconName="login"
        iconColor="#054289"
        onPress={pressed}
      />
      <ButtonWithLeftIcon title="Loading" bgColor="#054289" loading onPress={pressed} />
      <ButtonWithLeftIcon title="Not yet" disabled onPress={pressed} />
    </>
  ),
  'Button group': Groups,
  'Menu button': () => (
    <View style={styles.row}>
      <MenuButton
        buttonIcon="more-vert"
        color="#555"
        title="Event"
        options={['Cancel', 'Open', 'Remove']}
        destructiveButtonIndex={2}
        handleOptionPress={pressed}
      />
      <MenuButton
        buttonIcon="sort"
        buttonTitle="Newest first"
        color="#555"
        options={['Cancel', 'Newest first', 'By name']}
        destructiveButtonIndex={-1}
        handleOptionPress={pressed}
      />
      <MenuButton
        asDefaultButton
        buttonIcon="camera"
        buttonIconType="material-community"
        color="#0b7a75"
        title="Add a photo"
        options={['Cancel', 'Camera', 'Library']}
        destructiveButtonIndex={-1}
        handleOptionPress={pressed}
      />
    </View>
  ),
  'Save button': SaveButtons,
  'Small thing that is easy to hit': () => (
    <ExtendedTapAreaButton aria-label="Hall 2" onPress={pressed} style={styles.small}>
      <Icon name="place" size={16} />
    </ExtendedTapAreaButton>
  ),
};

/**
 * Without alignSelf the small button would stretch across the example's full width, and its larger
 * tap area could no longer be told from its visible size.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 16, alignItems: 'center' },
  small: { alignSelf: 'flex-start' },
});
