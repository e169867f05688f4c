import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useEffect } from 'react';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import type { HeaderIcon, HeaderParams } from '../../components/header/headerOptions';
import { later } from '../../components/later';
import { getFilterChips } from '../filterChips';
import { defaultFilters, type ProgrammeFilterState } from '../programmeFilters';
import { FilterIcon } from './FilterIcon';
import type { FilterChoicesProps } from './useFilterChoices';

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
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { inModalStack } = useRouteParams<'distributor'>();
  useEffect(() => {
    if (!state) return;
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
    const headerRightIcons = inModalStack ? [button, close] : [button];
    navigation.setParams({ headerRightIcons } satisfies HeaderParams);
    // eslint-disable-next-line react-hooks/exhaustive-deps -- the rest changes with the state
  }, [navigation, inModalStack, state]);
}
