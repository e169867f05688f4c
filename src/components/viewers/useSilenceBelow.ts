import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useRef } from 'react';

import type { WebPageRef } from '../../platform/pages/WebPage';

/** For a page with a video: nobody hears it below another screen. */
export function useSilenceBelow() {
  const page = useRef<WebPageRef>(null);
  const navigation = useContext(NavigationContext);
  useEffect(() => navigation?.addListener('blur', () => page.current?.pause()), [navigation]);
  return page;
}
