import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';

import { EventTabBar } from './EventTabBar';
import { TAB_STACKS } from './tabStacks';

const Tabs = createBottomTabNavigator();

/** The event's tabs, each with the screens that were opened in it. */
export function CustomBottomNavigation() {
  return (
    <Tabs.Navigator
      initialRouteName="tab0"
      screenOptions={{ headerShown: false }}
      tabBar={(props) => <EventTabBar {...props} />}
    >
      {TAB_STACKS.map(({ name, stack }) => (
        <Tabs.Screen key={name} name={name} component={stack} />
      ))}
    </Tabs.Navigator>
  );
}
