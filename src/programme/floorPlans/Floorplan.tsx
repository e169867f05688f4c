/*
 * Shows the floors of an event as tabs over sliding plans and keeps track of which floor is in
 * view and which place is chosen on each. useFloors loads the floors and owns the selection; pins,
 * the search in the header and links all change it through the same select function. The floors
 * get their chosen place from there and report presses back. A second path comes from the tab bar,
 * which clears the choices and resets the zoom through a function stored in the route's params.
 */
import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { Platform, StyleSheet, View, type ViewStyle } from 'react-native';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { armTooltip, FLOOR_PLANS_TOOLTIP } from '../../app/tooltipsState';
import TooltipButton from '../../components/buttons/TooltipButton';
import { headerButton } from '../../components/header/HeaderIcons';
import { usePageIcons } from '../../components/header/usePageIcons';
import { Container } from '../../components/screen/Container';
import { EmptyPage } from '../../components/screen/EmptyPage';
import { TopTabView } from '../../components/tabs/TopTabView';
import { getHeaderTintColor } from '../../components/theme/colors';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import {
  getFloorPlanData,
  type FloorPlanData,
  type FloorPlanPlace,
} from '../../content/queries/places';
import type { Page } from '../../content/schemas';
import { FindLocation } from './FindLocation';
import { FloorPager } from './FloorPager';
import { MapWithDetails } from './MapWithDetails';
import { findPlace, selectPlace, type Selection } from './selectPlace';

type FloorplanProps = {
  data?: Pick<Page, 'id' | 'params'>;
  /** Shown with its details as soon as the floors are there. */
  initialSelectedPlaceId?: string;
};

/**
 * The floor is an index into the list, while places are kept by floor id, so each floor has a
 * choice of its own.
 */
const NOTHING: Selection = { floor: 0, places: {} };
/**
 * One shared array, because a new one at each render would change select and rebuild the header
 * icons again and again while the floors load.
 */
const NO_FLOORS: FloorPlanData[] = [];

/** The floors, and what is chosen on them. */
function useFloors({ data, initialSelectedPlaceId }: FloorplanProps) {
  // Undefined while loading, an empty list when there are no floors. isEmpty relies on the
  // difference, so the empty page does not flash up first.
  const [found, setFloors] = useState<FloorPlanData[]>();
  const floors = found ?? NO_FLOORS;
  const [selection, setSelection] = useState(NOTHING);
  useEffect(() => {
    void getFloorPlanData(data?.id).then(setFloors);
  }, [data?.id]);
  // Works on the current selection rather than a captured one, so it changes with the floors
  // alone.
  const select = useCallback(
    (place?: FloorPlanPlace) => setSelection((current) => selectPlace(floors, current, place)),
    [floors],
  );
  // Each link that leads here brings a record of its own, also when it names the same place again.
  const { otherProps } = useRouteParams<'distributor'>();
  // Starts as null, not undefined: without otherProps in the route, undefined would look already
  // followed and the initial place would not be shown.
  const [followed, setFollowed] = useState<typeof otherProps | null>(null);
  // Runs while rendering, so React starts again with the new selection before it draws the
  // children. Remembering the record first stops this from repeating, and a later choice by the
  // user stands until the next link. It waits for the floors, as the place is looked up in them.
  if (floors.length && initialSelectedPlaceId && followed !== otherProps) {
    setFollowed(otherProps);
    select(findPlace(floors, initialSelectedPlaceId));
  }
  return { floors, isEmpty: found?.length === 0, selection, setSelection, select };
}

type Search = Pick<Parameters<typeof FindLocation>[0], 'sections' | 'data' | 'onSelectLocation'>;

/**
 * Wraps the callback so that choosing a place first leaves the modal and then selects the place on
 * the page below.
 */
function openFilterLocations({ onSelectLocation, ...search }: Search) {
  const choose = (place: FloorPlanPlace) => {
    NavigationService.pop();
    onSelectLocation(place);
  };
  NavigationService.navigate({
    stackName: 'CommonModalStack',
    screenName: 'CommonModal',
    params: {
      title: translate('floorPlanFilterTitle'),
      children: <FindLocation {...search} onSelectLocation={choose} />,
    },
  });
}

/** The search in the header, which explains itself once. */
function useHeaderSearch(search: Search) {
  const { primary } = useTheme().colors;
  const { data, sections } = search;
  // The select function is not among the dependencies; it changes only together with the floors,
  // and those are listed as data.
  usePageIcons(() => {
    const props = {
      tooltip: FLOOR_PLANS_TOOLTIP,
      tooltipText: translate('tooltipFloorPlans'),
      iconName: 'search',
      placement: 'bottom',
      iconColor: getHeaderTintColor(),
      highlightIconColor: primary,
      iconProps: { accessibilityLabel: translate('floorPlanFilterTitle'), style: headerButton },
      onPress: () => openFilterLocations(search),
    };
    return [{ name: 'search', component: TooltipButton, props }];
  }, [data, sections, primary]);
}

/** The event's floors side by side, with pins for their places. */
export function Floorplan(props: FloorplanProps) {
  const { params } = props.data ?? {};
  const { floors, isEmpty, selection, setSelection, select } = useFloors(props);
  // Each press of the tab adds one; the floors react to the change, so the number itself has no
  // meaning.
  const [resets, setResets] = useState(0);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const dispatch = useAppDispatch();
  useHeaderSearch({ sections: params?.sections, data: floors, onSelectLocation: select });
  useEffect(() => {
    dispatch(armTooltip(FLOOR_PLANS_TOOLTIP));
    // The tab bar calls it when the tab of this page is pressed again.
    const deselectAllPlaces = () => {
      // Clears the places of all floors but stays on the floor in view. Both updates start from
      // the current state, so the function in the params does not go stale although it is stored
      // once.
      setSelection(({ floor }) => ({ floor, places: {} }));
      setResets((count) => count + 1);
    };
    navigation.setParams({ deselectAllPlaces, tooltipAccountButton: true });
  }, [navigation, dispatch, setSelection]);
  // Changes the floor alone, so a place chosen on another floor is still chosen on return.
  const show = (floor: number) => setSelection((current) => ({ ...current, floor }));
  // Comes after the hooks, whose number must not depend on whether there are floors.
  if (isEmpty) return <NoFloors />;
  return (
    <Container backgroundColor={Palette.WHITE}>
      <TopTabView
        labels={floors.map(({ name }) => name ?? '')}
        selectedIndex={selection.floor}
        onLabelSelected={(_, floor) => show(floor)}
      />
      <View style={styles.floors}>
        <FloorPager selectedIndex={selection.floor}>
          {floors.map((floor) => (
            <MapWithDetails
              key={floor.id}
              data={floor}
              selectedPlace={selection.places[floor.id]}
              onSelectLocation={select}
              pinsVisible={!!params?.pinsVisible}
              resets={resets}
            />
          ))}
        </FloorPager>
      </View>
    </Container>
  );
}

const NoFloors = () => (
  <Container backgroundColor={Palette.WHITE}>
    <EmptyPage />
  </Container>
);

/**
 * The floors beside lie a full width to the left or right; without the hidden overflow they could
 * show outside this area.
 */
const styles = StyleSheet.create({
  floors: {
    flex: 1,
    overflow: 'hidden',
    // Else a browser enlarges the whole page while a floor slides in.
    ...Platform.select({ web: { touchAction: 'none' } as ViewStyle }),
  },
});
