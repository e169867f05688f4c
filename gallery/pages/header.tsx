/*
 * Runs a small navigator inside the gallery to show how screens set their headers. Screens hands
 * navigationRef to its container, and the buttons made by open go through NavigationService
 * instead of the navigation prop. Home shows search, custom icons and the account button; Detail
 * shows a title taken from its route parameters. Detail is also the only screen of a nested stack,
 * which shows the same header inside a modal.
 */
import { NavigationContainer, type ParamListBase } from '@react-navigation/native';
import {
  createNativeStackNavigator,
  type NativeStackScreenProps,
} from '@react-navigation/native-stack';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getRouteId, NavigationService, navigationRef } from '../../src/app/NavigationService';
import type { RouteTarget } from '../../src/app/routes';
import { DefaultButton } from '../../src/components/buttons/DefaultButton';
import { NotificationIcon } from '../../src/components/buttons/NotificationIcon';
import { Container } from '../../src/components/screen/Container';
import { FullScreen } from '../../src/components/screen/FullScreen';
import type { HeaderIcon } from '../../src/components/header/headerOptions';
import { useNavigationScreenOptions } from '../../src/components/header/useNavigationScreenOptions';
import { LargeText, MediumText } from '../../src/components/text/texts';
import type { Examples } from '../examples';

/**
 * ParamListBase says nothing about the parameters of a route, which is why Detail has to cast its
 * own.
 */
type ScreenProps = NativeStackScreenProps<ParamListBase>;

/**
 * Returns a press handler and navigates only when that handler runs; calling navigate directly in
 * onPress would move during drawing. The cast lets plain names such as 'detail' through, so the
 * compiler doesn't check that a name and its parameters belong together.
 */
const open = (screenName: string, params?: Record<string, unknown>, key?: string) => () =>
  NavigationService.navigate({ screenName, params, key } as RouteTarget);

const SEARCH: HeaderIcon = { id: 'search', name: 'search', placeholder: 'Search sessions' };

function Home({ navigation }: ScreenProps) {
  // Null means that there is no search, which differs from a search with nothing typed: null draws
  // 'No search', any string draws 'Searching for' with that string.
  const [text, setText] = useState<string | null>(null);
  useNavigationScreenOptions({
    title: 'Programme of the annual meeting',
    headerRightIcons: [SEARCH],
    headerRightIconCustom: <NotificationIcon />,
    hasAccountButton: true,
    onSearchTextChange: setText,
  });
  return (
    <Container style={styles.screen}>
      <MediumText text={text === null ? 'No search' : `Searching for “${text}”`} />
      <DefaultButton title="Refresh" onPress={() => navigation.setParams({ isRefreshing: true })} />
      <DefaultButton title="Sepsis" onPress={open('detail', { item: 'Sepsis' }, 'Timeslot: 1')} />
      <DefaultButton
        title="News in a modal"
        onPress={open('CommonModal', {
          title: 'News',
          children: <MediumText text="The lunch symposium moved." style={styles.screen} />,
        })}
      />
      <DefaultButton title="Modal stack" onPress={open('ModalStack')} />
    </Container>
  );
}

/**
 * Kept outside Detail so that each draw passes the very same list. Built inside the component, it
 * would be a new list each time and set the header again.
 */
const ICONS: HeaderIcon[] = [{ name: 'share', onPress: () => undefined }];

function Detail({ route }: ScreenProps) {
  // Counts presses, starting at 1. Each press forces a draw, which lets one watch that the header
  // isn't applied anew.
  const [draws, setDraws] = useState(1);
  // Every way into this screen must bring an item, since destructuring missing parameters throws.
  // Here it is 'Sepsis' from Home, 'Fluids' from Detail itself and 'Modal' from the nested stack.
  const { item } = route.params as { item: string };
  // A new list on every draw applies the header again each time.
  useNavigationScreenOptions(
    { title: item, headerRightIcons: ICONS, useDefaultHeaderLeft: true },
    [],
  );
  return (
    <Container style={styles.screen}>
      <LargeText text={`About ${item}`} />
      <DefaultButton title={`Drawn ${draws} times`} onPress={() => setDraws(draws + 1)} />
      <DefaultButton title="Fluids" onPress={open('detail', { item: 'Fluids' }, 'Timeslot: 2')} />
    </Container>
  );
}

/**
 * Used for the outer and the nested navigator alike; each mounted Navigator keeps its own history.
 */
const Stack = createNativeStackNavigator<ParamListBase>();

/**
 * The button that opens this stack passes no parameters, so initialParams has to supply the item
 * that Detail reads.
 */
const ModalStack = () => (
  <Stack.Navigator>
    <Stack.Screen
      name="detail"
      component={Detail}
      initialParams={{ item: 'Modal', inModalStack: true }}
    />
  </Stack.Navigator>
);

/**
 * Detail screens are told apart by getRouteId, so that 'Fluids' can open on top of 'Sepsis' though
 * both are named 'detail'. The outer header is off for ModalStack because the inner stack draws
 * one. With documentTitle disabled, moving between screens leaves the browser's page title alone.
 */
const Screens = () => (
  <View style={styles.phone}>
    <NavigationContainer ref={navigationRef} documentTitle={{ enabled: false }}>
      <Stack.Navigator>
        <Stack.Screen name="Home" component={Home} />
        <Stack.Screen name="detail" component={Detail} getId={getRouteId} />
        <Stack.Screen name="CommonModal" component={FullScreen} />
        <Stack.Screen name="ModalStack" component={ModalStack} options={{ headerShown: false }} />
      </Stack.Navigator>
    </NavigationContainer>
  </View>
);

export const header: Examples = { 'Screen headers': Screens };

/**
 * The navigator fills its parent, so the frame needs a fixed height; overflow clips what slides
 * past its edges.
 */
const styles = StyleSheet.create({
  phone: { height: 480, overflow: 'hidden', marginHorizontal: -16 },
  screen: { padding: 16, gap: 16 },
});
