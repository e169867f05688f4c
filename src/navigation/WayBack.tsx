import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTimeout } from '../app/hooks/useTimeout';
import { HeaderButton, HeaderSide } from '../components/header/HeaderIcons';
import { getHeaderTintColor } from '../components/theme/colors';
import { spacing } from '../components/theme/layout';

/** The code of a screen mostly comes before anybody looks for the way back. */
const DELAY = 300;

type Navigation = NavigationProp<ParamListBase>;

const isOpened = (navigation?: Navigation) => {
  const state = navigation?.getState();
  return state?.type === 'stack' && state.index > 0;
};

/** Stands in the header until the screen has made its own: its code may be out of reach. */
export function WayBack({ navigation }: { navigation: Navigation }) {
  const [isDue, setIsDue] = useState(false);
  useTimeout(() => setIsDue(true), DELAY);
  const isFurther = isOpened(navigation);
  if (!isDue || (!isFurther && !isOpened(navigation.getParent()))) return null;
  return (
    <View style={styles.place}>
      <HeaderSide side="left" endsWithButton>
        <HeaderButton
          name={isFurther ? 'arrow-back' : 'close'}
          color={getHeaderTintColor()}
          onPress={() => navigation.goBack()}
        />
      </HeaderSide>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { flexDirection: 'row', alignItems: 'center', paddingLeft: spacing.m },
});
