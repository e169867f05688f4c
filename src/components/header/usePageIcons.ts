import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useRef } from 'react';
import { useIsChosenTab } from '../tabs/tabPages';
import type { HeaderIcon, HeaderParams } from './headerOptions';

type Navigation = NavigationProp<ParamListBase>;

/**
 * Puts the icons of a configured page into the header, and again when one of the `values` changes.
 * Several pages may share a screen as tabs: the header has the icons of the one in front.
 */
export function usePageIcons(
  getIcons: (navigation: Navigation) => HeaderIcon[] | undefined,
  values: readonly unknown[],
): void {
  const navigation = useNavigation<Navigation>();
  const isInFront = useIsChosenTab();
  const wasInFront = useRef(isInFront);
  // Before the next page sets its own.
  useLayoutEffect(() => {
    if (wasInFront.current && !isInFront)
      navigation.setParams({ headerRightIcons: undefined } satisfies HeaderParams);
    wasInFront.current = isInFront;
  }, [navigation, isInFront]);
  useEffect(() => {
    const headerRightIcons = isInFront ? getIcons(navigation) : undefined;
    if (headerRightIcons) navigation.setParams({ headerRightIcons } satisfies HeaderParams);
    // eslint-disable-next-line react-hooks/exhaustive-deps -- the caller's values decide
  }, [navigation, isInFront, ...values]);
}
