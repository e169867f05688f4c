import {
  createBottomTabNavigator,
  type BottomTabNavigationOptions,
  type BottomTabScreenProps,
} from '@react-navigation/bottom-tabs';
import type { ParamListBase } from '@react-navigation/native';

import { EventTabBar } from './EventTabBar';
import { TAB_STACKS } from './tabStacks';

const Tabs = createBottomTabNavigator();

/** In browsers the other tabs lie behind the one in front, where the keyboard would still go. */
const UNSEEN = { visibility: 'hidden' } as object;

function optionsOf({ navigation, route }: BottomTabScreenProps<ParamListBase>) {
  const { routes, index } = navigation.getState();
  const sceneStyle = routes[index]!.key === route.key ? undefined : UNSEEN;
  return { headerShown: false, sceneStyle } satisfies BottomTabNavigationOptions;
}

/** The event's tabs, each with the screens that were opened in it. */
export function CustomBottomNavigation() {
  return (
    <Tabs.Navigator
      initialRouteName="tab0"
      screenOptions={optionsOf}
      tabBar={(props) => <EventTabBar {...props} />}
    >
      {TAB_STACKS.map(({ name, stack }) => (
        <Tabs.Screen key={name} name={name} component={stack} />
      ))}
    </Tabs.Navigator>
  );
}
