/*
 * Turns the options of a modal screen and its route parameters into header settings and hands them
 * to the general header hook, where they win over what that builds. The settings are put together
 * in steps, and a later step overwrites an earlier one, so their order is the order of precedence.
 * Apart from that, the tab bar around the screen is hidden on focus and released on blur.
 */
import {
  useFocusEffect,
  useNavigation,
  useRoute,
  type NavigationProp,
  type ParamListBase,
  type RouteProp,
} from '@react-navigation/native';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { useCallback } from 'react';
import { NavigationService } from '../../app/NavigationService';
import { Palette } from '../theme/palette';
import { HeaderButton, HeaderSide } from './HeaderIcons';
import { headerAreas } from './headerAreas';
import type { HeaderParams, ModalHeaderOptions } from './headerOptions';
import { useNavigationScreenOptions } from './useNavigationScreenOptions';

/** The white header of a modally shown screen, with an icon that closes it. */
export function useNavigationModalOptions(options: ModalHeaderOptions): void {
  const params = (useRoute<RouteProp<ParamListBase>>().params ?? {}) as HeaderParams;
  const { title, titleColor = Palette.BLACK_87 } = options;
  useHiddenTabBar();
  // A new list each time: the header follows every render of its screen.
  useNavigationScreenOptions({ title, titleColor }, [], buildModalHeader(options, params));
}

function buildModalHeader(
  options: ModalHeaderOptions,
  params: HeaderParams,
): NativeStackNavigationOptions {
  // `title` and `titleColor` are taken out because the general hook has them already; the other
  // names are no settings of the navigator.
  const {
    title,
    titleColor,
    onHeaderLeftPress,
    headerLeftCustom,
    hideLeftIcon,
    contentWidth,
    ...others
  } = options;
  const { showCloseOnRight, showCloseOnRightColor = Palette.WHITE, ...more } = others;
  const { headerRightCustom, headerAdditionalStyle, headerTitleStyle, ...settings } = more;

  const closeIcon = (color: string) => (
    <HeaderButton
      name={params.inModalStack ? 'arrow-back' : 'close'}
      color={color}
      onPress={() => {
        // Runs before the screen is popped, and its return value is not looked at.
        onHeaderLeftPress?.();
        NavigationService.pop();
      }}
    />
  );
  const header: NativeStackNavigationOptions = {
    headerLeft: () => (
      <HeaderSide side="left" endsWithButton>
        {headerLeftCustom ?? closeIcon(Palette.BLACK_87)}
      </HeaderSide>
    ),
    headerStyle: [{ backgroundColor: Palette.WHITE }, headerAdditionalStyle],
    headerTintColor: Palette.BLACK_87,
    ...headerAreas({ hasLeft: !hideLeftIcon, contentWidth }),
    headerTitleStyle: [{ fontWeight: 'normal' }, headerTitleStyle],
  };
  if (showCloseOnRight) {
    header.headerRight = () => (
      <HeaderSide side="right" endsWithButton>
        {closeIcon(showCloseOnRightColor)}
      </HeaderSide>
    );
  }
  // What the caller sets for the navigator itself, `headerRight` included, replaces the values
  // above.
  Object.assign(header, settings);
  // The route parameter can replace this content but not bring it in on its own.
  if (headerRightCustom) {
    header.headerRight = () => (
      <HeaderSide side="right">{params.headerRightCustom ?? headerRightCustom}</HeaderSide>
    );
  }
  // Hiding comes last, so it beats the close icon and custom content.
  if (params.hideHeaderRight) header.headerRight = () => null;
  if (hideLeftIcon) header.headerLeft = () => null;
  return header;
}

/** The bottom tabs leave while the screen is in front. */
function useHiddenTabBar() {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  useFocusEffect(
    useCallback(() => {
      const tabs = findTabs(navigation);
      tabs?.setOptions({ tabBarStyle: { display: 'none' } });
      return () => tabs?.setOptions({ tabBarStyle: undefined });
    }, [navigation]),
  );
}

/**
 * Climbs to the nearest tab navigator: from a stack within a stack within tabs it takes two steps.
 * Without tabs it ends at the top with `undefined`, and nothing is hidden.
 */
function findTabs(navigation: NavigationProp<ParamListBase>): typeof navigation | undefined {
  const parent = navigation.getParent();
  return !parent || parent.getState()?.type === 'tab' ? parent : findTabs(parent);
}
