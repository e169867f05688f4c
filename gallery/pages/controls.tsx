/*
 * Shows buttons, badges and hints in fixed states next to ones that can be pressed. The
 * interactive examples are components with their own useState, so a press redraws that example
 * alone and nothing is shared between them. The rest are plain functions returning elements with
 * set values. The exported record joins the two kinds under their display names.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Badge } from '../../src/components/buttons/Badge';
import { CheckboxButton, RadioButton } from '../../src/components/buttons/choiceButtons';
import { DefaultButton } from '../../src/components/buttons/DefaultButton';
import { IconWithDropdown } from '../../src/components/buttons/IconWithDropdown';
import { NotificationIcon } from '../../src/components/buttons/NotificationIcon';
import { TooltipButtonView } from '../../src/components/buttons/TooltipButtonView';
import { IconAssets } from '../../src/components/icons/IconAssets';
import { NowBadge } from '../../src/components/sessions/NowBadge';
import { getBarColor } from '../../src/components/theme/colors';
import type { Examples } from '../examples';

/**
 * Each title is also the React key and the value compared with the state, so no two may be alike.
 */
const ANSWERS = ['Within one hour', 'Within three hours', 'It depends'];
const nothing = () => undefined;

function RadioButtons() {
  // Holds the chosen title, not an index. After a press on 'It depends', the comparison is true
  // for that row alone, which is what keeps the choice single. The extra 'Closed' button stays
  // selected whatever the state says.
  const [answer, setAnswer] = useState(ANSWERS[0]);
  return (
    <View role="radiogroup" aria-label="Antibiotics">
      {ANSWERS.map((title) => (
        <RadioButton
          key={title}
          title={title}
          selected={title === answer}
          onPress={() => setAnswer(title)}
        />
      ))}
      <RadioButton title="Closed" disabled selected />
    </View>
  );
}

function Checkboxes() {
  // One boolean drives two boxes: true ticks 'Remind me', false ticks 'Not now'. Both handlers
  // flip it, so exactly one of the two is ticked at any time.
  const [on, setOn] = useState(true);
  return (
    <View>
      <CheckboxButton title="Remind me" selected={on} onPress={() => setOn(!on)} />
      <CheckboxButton title="Not now" selected={!on} onPress={() => setOn(!on)} />
      <CheckboxButton title="Always on" selected disabled />
    </View>
  );
}

function Tooltip() {
  // The button and the tooltip's own icon both set this to true; only onClose sets it back to
  // false.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <View style={styles.row}>
      <DefaultButton title="Explain the filter" onPress={() => setIsOpen(true)} />
      <TooltipButtonView
        iconName="filter-variant"
        iconType="material-community"
        iconColor="#555"
        highlightIconColor="#191919"
        highlightBackgroundColor="#ffffff"
        tooltipText="Show only the topics you care about."
        placement="bottom"
        isVisible={isOpen}
        onPress={() => setIsOpen(true)}
        onClose={() => setIsOpen(false)}
      />
    </View>
  );
}

function Bell() {
  // The bar colour is asked for during drawing, not when the module loads, so a later draw picks
  // up a colour that has changed meanwhile.
  return (
    <View style={[styles.row, styles.bar, { backgroundColor: getBarColor() }]}>
      <NotificationIcon />
    </View>
  );
}

export const controls: Examples = {
  'Radio buttons': RadioButtons,
  Checkboxes,
  'First-use hint': Tooltip,
  'Notification icon': Bell,
  // The values cover a positive count, zero and null, to let the three cases be compared side by
  // side.
  Badges: () => (
    <View style={styles.row}>
      <Badge value={3} />
      <Badge value={0} />
      <Badge value={null} size={8} />
      <NowBadge value="NOW" />
    </View>
  ),
  'Icon with a menu': () => (
    <IconWithDropdown
      icon="more-vert"
      containerStyle={styles.start}
      items={[
        { label: 'Share', icon: IconAssets.sendOutline, onPress: nothing },
        { label: 'Remove', icon: IconAssets.deleteForever, onPress: nothing },
      ]}
    />
  ),
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  bar: { padding: 12, borderRadius: 4, alignSelf: 'flex-start' },
  start: { alignSelf: 'flex-start' },
});
