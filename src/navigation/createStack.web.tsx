/*
 * Builds the stack navigator for browsers. The library's router and builder keep the state and the
 * descriptors, and StackScenes draws them. A press on the surrounding tab also passes through here
 * and can take the stack back to its first screen. The result is cast to the type of the native
 * creator, so callers use it in the same way.
 */
import {
  createNavigatorFactory,
  StackActions,
  StackRouter,
  useNavigationBuilder,
  type EventArg,
  type ParamListBase,
  type StackActionHelpers,
  type StackNavigationState,
  type StackRouterOptions,
} from '@react-navigation/native';
import type {
  createNativeStackNavigator,
  NativeStackNavigationEventMap,
  NativeStackNavigationOptions,
  NativeStackNavigatorProps,
} from '@react-navigation/native-stack';
import { useEffect } from 'react';

import { StackScenes } from './StackScenes.web';

type Press = EventArg<'tabPress', true>;

/** The library's stack for browsers swaps its screens at once; this one moves them. */
function WebStack(props: NativeStackNavigatorProps) {
  const { state, descriptors, describe, navigation, render } = useNavigationBuilder<
    StackNavigationState<ParamListBase>,
    StackRouterOptions,
    StackActionHelpers<ParamListBase>,
    NativeStackNavigationOptions,
    NativeStackNavigationEventMap
  >(StackRouter, props);

  useEffect(() => {
    // The root of the tree has nothing around it to listen to.
    const around = navigation as unknown as {
      addListener?(type: 'tabPress', listener: (event: Press) => void): () => void;
    };
    // Returning the unsubscribe function lets the effect drop the listener on unmount. Without
    // addListener it returns undefined, which React accepts.
    return around.addListener?.('tabPress', (event) => {
      // Asked during the event: one frame later a tab opened by this very press would count as
      // focused and lose its place.
      const isFocused = navigation.isFocused();
      // By then every listener has had its say.
      requestAnimationFrame(() => {
        const { index, key } = navigation.getState();
        if (!isFocused || index === 0 || event.defaultPrevented) return;
        // The target confines the action to this stack: from index 2 it goes to 0, and stacks
        // around it stay.
        navigation.dispatch({ ...StackActions.popToTop(), target: key });
      });
    });
  }, [navigation]);

  return render(
    <StackScenes
      state={state}
      descriptors={descriptors}
      describe={describe}
      navigation={navigation}
    />,
  );
}

export const createStack = createNavigatorFactory(
  WebStack,
) as unknown as typeof createNativeStackNavigator<Record<string, object | undefined>>;
