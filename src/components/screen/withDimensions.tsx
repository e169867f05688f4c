import { useEffect, useState, type ComponentType } from 'react';
import { Dimensions, type ScaledSize } from 'react-native';

type Sizes = { window: ScaledSize; screen: ScaledSize };

const atStart: Sizes = { window: Dimensions.get('window'), screen: Dimensions.get('screen') };

/** Hands the sizes of window and screen to a component and keeps them current. */
export function withDimensions<Props extends object>(Component: ComponentType<Props & Sizes>) {
  return function WithDimensions(props: Props) {
    const [sizes, setSizes] = useState(atStart);
    useEffect(() => {
      const subscription = Dimensions.addEventListener('change', setSizes);
      return () => subscription.remove();
    }, []);
    return <Component {...props} {...sizes} />;
  };
}
