/*
 * Adds a button to the page header that opens the filter screen in a modal. The button gets the
 * number of chips that the current filters make, and a page that was itself opened in a modal gets
 * a close button after it. As long as the caller has no state yet, there are no icons. The modal
 * starts from the state of that moment and is given the caller's onFiltersSave.
 */
import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import type { HeaderIcon, HeaderParams } from '../../components/header/headerOptions';
import { usePageIcons } from '../../components/header/usePageIcons';
import { later } from '../../components/later';
import { getFilterChips } from '../filterChips';
import { defaultFilters, type ProgrammeFilterState } from '../programmeFilters';
import { FilterIcon } from './FilterIcon';
import type { FilterChoicesProps } from './useFilterChoices';

/**
 * The dynamic import keeps the filter screen's module from being loaded together with this one.
 */
const Filters = later(async () => (await import('./Filters')).Filters);

const close: HeaderIcon = {
  name: 'close',
  onPress: () => NavigationService.dismissEntireStack(),
};

/** Puts the way to the filters into the header. */
export function useFilterButton(
  state: ProgrammeFilterState | undefined,
  { filterTypes, onFiltersSave }: Omit<FilterChoicesProps, 'initialFilters'>,
) {
  usePageIcons(
    (navigation) => {
      if (!state) return undefined;
      const openFilters = () =>
        NavigationService.navigate({
          stackName: 'CommonModalStack',
          screenName: 'CommonModal',
          params: {
            title: translate('filtersScreenTitle'),
            children: (
              <Filters initialFilters={state} {...{ defaultFilters, filterTypes, onFiltersSave }} />
            ),
          },
        });
      const props = { count: getFilterChips(state.filters).length, onPress: openFilters };
      const button: HeaderIcon = { name: 'filters', component: FilterIcon, props };
      // To follow the route would draw the programme again for its own button.
      const { routes, index } = navigation.getState();
      // A route can come without params; the empty object then makes inModalStack undefined, and
      // the close button is left out.
      const { inModalStack } = (routes[index].params ?? {}) as HeaderParams;
      return inModalStack ? [button, close] : [button];
    },
    [state],
  );
}
