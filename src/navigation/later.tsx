import { useEffect, useState, type ComponentType } from 'react';

import { translate } from '../app/texts/TranslationService';
import { EmptyView } from '../components/screen/EmptyView';

// Screens take what they need from their own route; only its name connects the two.

export type Screen = ComponentType<any>;

export type LaterScreen = Screen & { preload(): Promise<unknown> };

/**
 * A screen whose code is fetched when it is first opened, or before. Without a connection it can be
 * tried again, which React's own `lazy` does not allow.
 */
export function later(load: () => Promise<Screen>): LaterScreen {
  let loaded: Screen | undefined;
  const preload = async () => (loaded ??= await load());

  function Later(props: object) {
    const [Loaded, setLoaded] = useState(() => loaded);
    const [hasFailed, setHasFailed] = useState(false);
    useEffect(() => {
      if (Loaded || hasFailed) return;
      preload().then(
        (screen) => setLoaded(() => screen),
        () => setHasFailed(true),
      );
    }, [Loaded, hasFailed]);
    if (Loaded) return <Loaded {...props} />;
    if (!hasFailed) return null;
    return (
      <EmptyView
        iconName="wifi-off"
        title={translate('warningNoNetworkTitle')}
        onRefresh={() => setHasFailed(false)}
      />
    );
  }
  return Object.assign(Later, { preload });
}
