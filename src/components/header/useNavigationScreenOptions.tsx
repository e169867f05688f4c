/*
 * Builds a screen's header from its options and route parameters. The hook sets it after a render,
 * and `routeHeader` supplies it ahead for a route. Both go through `buildHeader`, whose three area
 * functions draw the title, the left and the right side. The parameter `searchMode` is the state
 * of the search: the search icon sets it, which changes the route, runs the effect again and puts
 * the field in the title's place. `endSearch` undoes this and tells the screen.
 */
import {
  useNavigation,
  useRoute,
  type ParamListBase,
  type RouteProp,
} from '@react-navigation/native';
import type {
  NativeStackNavigationOptions,
  NativeStackNavigationProp,
} from '@react-navigation/native-stack';
import { useLayoutEffect, useRef } from 'react';
import { Platform } from 'react-native';
import { NavigationService } from '../../app/NavigationService';
import { getCurrentEvent } from '../../app/selectors';
import { store } from '../../app/store';
import { LegacyHomeIcon } from '../people/LegacyHomeIcon';
import { getBarColor, getHeaderTintColor } from '../theme/colors';
import { Palette } from '../theme/palette';
import { AccountButton } from './AccountButton';
import { HeaderButton, HeaderIcons, HeaderSide } from './HeaderIcons';
import { headerAreas } from './headerAreas';
import type { HeaderOptions, HeaderParams } from './headerOptions';
import { HeaderSearch } from './HeaderSearch';
import { TitleConnected } from './TitleConnected';
import { useSearchEndOnBack } from './useSearchEndOnBack';

type Navigation = NativeStackNavigationProp<ParamListBase>;
/**
 * What the area functions need. They keep the values they were built with until the header is
 * built again.
 */
type Header = { options: HeaderOptions; params: HeaderParams; navigation: Navigation };

/**
 * Builds the header of the calling screen from `options` and from its route parameters, and again
 * whenever these or `dependencies`, compared as one value, change. `extraOptions` win.
 */
export function useNavigationScreenOptions(
  options: HeaderOptions,
  dependencies?: unknown,
  extraOptions?: NativeStackNavigationOptions,
): void {
  const navigation = useNavigation<Navigation>();
  const route = useRoute<RouteProp<ParamListBase>>();
  const params = (route.params ?? {}) as HeaderParams;
  useSearchEndOnBack(!!params.searchMode, () => endSearch({ options, params, navigation }));
  // Makes the effect skip its first run, as the route's header is there already; `extraOptions`
  // are skipped with it.
  const isDrawn = useRef(!!options.isRouteHeader);
  // `dependencies` is one entry of this list, so an array written inline is new on each render and
  // rebuilds the header each time, while an equal string or number doesn't. New route parameters
  // bring a new `route` and count as a change too.
  useLayoutEffect(() => {
    if (isDrawn.current) {
      isDrawn.current = false;
      return;
    }
    navigation.setOptions({ ...buildHeader({ options, params, navigation }), ...extraOptions });
    // eslint-disable-next-line react-hooks/exhaustive-deps -- callers say when options changed
  }, [navigation, route, dependencies]);
}

/** For a route whose screen should not draw its header in a second step. See `isRouteHeader`. */
export const routeHeader =
  (getOptions: () => HeaderOptions) =>
  (screen: { route: RouteProp<ParamListBase>; navigation: Navigation }) =>
    buildHeader({ options: getOptions(), params: screen.route.params ?? {}, ...screen });

function buildHeader(header: Header): NativeStackNavigationOptions {
  const { options, params } = header;
  const tint = options.titleColor ?? getHeaderTintColor();
  return {
    title: options.title || params.title || '',
    headerTitle: () => titleArea(header, tint),
    headerLeft: () => leftArea(header, tint),
    headerRight: () => rightArea(header, tint),
    headerStyle: { backgroundColor: options.headerStyleCustomBgColor ?? getBarColor() },
    headerShadowVisible: false,
    // The left area has the way back; an empty one, as in a search, would bring the system's.
    headerBackVisible: false,
    // The icons stand on the bar's own colour, as on every other system.
    headerLeftBackgroundVisible: false,
    headerRightBackgroundVisible: false,
    headerBackButtonDisplayMode: 'minimal',
    headerTintColor: tint,
    headerTitleAlign: Platform.OS === 'ios' ? 'center' : 'left',
    contentStyle: { backgroundColor: Palette.WHITE },
    ...headerAreas({
      hasLeft: hasLeftArea(header),
      isSearching: !!params.searchMode,
      contentWidth: options.contentWidth,
    }),
  };
}

/**
 * In a modal stack the way back is shown even where a screen has a left side of its own, which it
 * then replaces.
 */
const hasDefaultLeft = ({ options, params }: Header) =>
  !!options.useDefaultHeaderLeft || !!params.inModalStack;

/**
 * Has to agree with what `leftArea` draws, as in the browser the title's margin depends on it.
 */
const hasLeftArea = (header: Header) =>
  hasDefaultLeft(header) || !!header.options.headerLeft || leftIconsOf(header).length > 0;

/**
 * A list in the parameters replaces that of the options and isn't added to it; an empty one
 * removes the icons.
 */
const leftIconsOf = ({ options, params }: Header) =>
  params.headerLeftIcons ?? options.headerLeftIcons ?? [];

function rightIconsOf({ options, params }: Header) {
  // Such a list is taken as it is, without the close icon that a modal stack adds below.
  if (params.headerRightIcons) return params.headerRightIcons;
  const icons = options.headerRightIcons ?? [];
  // A list of its own: the caller may hand in the same one again.
  return params.inModalStack
    ? [...icons, { name: 'close', onPress: () => NavigationService.dismissEntireStack() }]
    : icons;
}

function titleArea(header: Header, tint: string) {
  const { options, params } = header;
  if (options.headerTitle !== undefined) return options.headerTitle;
  // The entry with the id "search" also holds the placeholder and the cancel text; of several the
  // first counts, left before right.
  if (params.searchMode) {
    return (
      <HeaderSearch
        tint={tint}
        entry={[...leftIconsOf(header), ...rightIconsOf(header)].find(({ id }) => id === 'search')}
        onChange={(text) => options.onSearchTextChange?.(text)}
        onCancel={() => endSearch(header)}
      />
    );
  }
  return (
    <TitleConnected
      tintColor={tint}
      title={options.title}
      navigationTitle={params.title}
      isRefreshing={!!params.isRefreshing}
    />
  );
}

function leftArea(header: Header, tint: string) {
  const { options, params, navigation } = header;
  // The search field brings its own way out.
  if (params.searchMode) return null;
  if (hasDefaultLeft(header)) {
    return (
      <HeaderSide side="left" endsWithButton>
        <HeaderButton
          name={options.defaultHeaderLeftIcon || 'arrow-back'}
          color={tint}
          onPress={() => navigation.goBack()}
          label="Back"
        />
      </HeaderSide>
    );
  }
  return (
    <HeaderSide side="left" endsWithButton={!options.headerLeft}>
      {options.headerLeft ?? (
        <HeaderIcons icons={leftIconsOf(header)} tint={tint} onSearch={() => search(navigation)} />
      )}
    </HeaderSide>
  );
}

function rightArea(header: Header, tint: string) {
  const { options, params, navigation } = header;
  if (params.searchMode || options.headerRightCustom) return null;
  const icons = rightIconsOf(header);
  const custom = params.headerRightIconCustom ?? options.headerRightIconCustom;
  const { legacyMenu } = getCurrentEvent(store.getState());
  const hasIcons = icons.length > 0;
  const hasAccount = options.hasAccountButton && !legacyMenu;
  // The side is shifted only when a named icon stands last: with a search icon alone it is, with
  // the account button after that it isn't.
  return (
    <HeaderSide side="right" endsWithButton={!!icons.at(-1)?.name && !hasAccount && !legacyMenu}>
      {custom}
      <HeaderIcons icons={icons} tint={tint} onSearch={() => search(navigation)} />
      {hasAccount && (
        <AccountButton
          tint={tint}
          hasNeighbour={hasIcons}
          withTooltip={!!params.tooltipAccountButton}
        />
      )}
      <LegacyHomeIcon hitSlopRight={hasIcons || !!custom} hitSlopDefault={!hasIcons && !custom} />
    </HeaderSide>
  );
}

/**
 * Parameters are merged, so the others of the route stay.
 */
const search = (navigation: Navigation) => navigation.setParams({ searchMode: true });

/**
 * Reached from the field's cancel button and handed to `useSearchEndOnBack`. The screen gets its
 * null before the parameter brings the title back.
 */
function endSearch({ options, navigation }: Header) {
  options.onSearchTextChange?.(null);
  navigation.setParams({ searchMode: false });
}
