/*
 * Wraps a component and hands it the window and screen sizes as props, read at mount and renewed
 * on each change.
 */
import { useEffect, useState, type ComponentType } from 'react';
import { Dimensions, type ScaledSize } from 'react-native';

export type WithDimensions = { window: ScaledSize; screen: ScaledSize };

/** For class components, which have no `useWindowDimensions`. */
export function withDimensions<Props extends object>(
  Component: ComponentType<Props & WithDimensions>,
) {
  return function WithSizes(props: Omit<Props, keyof WithDimensions>) {
    const [sizes, setSizes] = useState<WithDimensions>(() => ({
      window: Dimensions.get('window'),
      screen: Dimensions.get('screen'),
    }));
    useEffect(() => {
      // The event carries `window` and `screen`, the very shape of the state, so the setter can
      // listen directly.
      const subscription = Dimensions.addEventListener('change', setSizes);
      return () => subscription.remove();
    }, []);
    return <Component {...(props as Props)} {...sizes} />;
  };
}
