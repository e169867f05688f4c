import { useRoute } from '@react-navigation/native';

import type { ParamsOf, RouteName } from '../routes';

/** What the screen was opened with. Links and stored targets may leave out what it needs. */
export const useRouteParams = <Name extends RouteName>(): Partial<ParamsOf<Name>> =>
  useRoute().params ?? {};
