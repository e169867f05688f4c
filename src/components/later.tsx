import { useEffect, useState, type ComponentType, type ReactNode } from 'react';

import { ErrorService } from '../app/ErrorService';
import { useTimeout } from '../app/hooks/useTimeout';
import { translate } from '../app/texts/TranslationService';
import { restartApp } from '../platform/device/device';
import { LostCodeFile } from '../platform/services/codeFiles';
import { SlowSpinner } from './icons/SlowSpinner';
import { EmptyView } from './screen/EmptyView';

export type LaterComponent<Props> = ComponentType<Props> & { preload(): Promise<unknown> };

type Options<Props> = {
  /** Shown until the code is there, in place of a spinner. */
  meanwhile?: (props: Props) => ReactNode;
  /** Keeps showing `meanwhile` when the code can't be had. */
  isOptional?: boolean;
};

const RETRY_DELAY = 2000;

/** `title` is the key of a text. */
const MESSAGES = {
  lost: { iconName: 'wifi-off', title: 'warningNoNetworkTitle' },
  outdated: { iconName: 'update', title: 'newVersionMessage' },
  broken: { title: 'screenErrorMessage' },
};

function failureOf(error: unknown): keyof typeof MESSAGES {
  if (error instanceof LostCodeFile) return error.isOutdated ? 'outdated' : 'lost';
  ErrorService.sendCrashReport({ error });
  return 'broken';
}

/**
 * Lazy loading with retry: a component whose code is fetched when it is first shown, or before.
 * While a connection is missing it keeps trying, which React's own `lazy` does not.
 */
export function later<Props extends object = object>(
  load: () => Promise<ComponentType<Props>>,
  { meanwhile = () => <SlowSpinner />, isOptional }: Options<Props> = {},
): LaterComponent<Props> {
  let loaded: ComponentType<Props> | undefined;
  const preload = async () => (loaded ??= await load());

  function Later(props: Props) {
    const [Loaded, setLoaded] = useState(() => loaded);
    const [failure, setFailure] = useState<keyof typeof MESSAGES>();
    const [isTrying, setIsTrying] = useState(true);
    useEffect(() => {
      if (Loaded || !isTrying) return;
      preload()
        .then(
          (component) => setLoaded(() => component),
          (error: unknown) => setFailure(failureOf(error)),
        )
        .finally(() => setIsTrying(false));
    }, [Loaded, isTrying]);
    useTimeout(() => setIsTrying(true), failure === 'lost' && !isTrying ? RETRY_DELAY : null);
    if (Loaded) return <Loaded {...props} />;
    if (!failure || isOptional) return meanwhile(props);
    const onRefresh = () => {
      if (failure === 'outdated') return void restartApp();
      setFailure(undefined);
      setIsTrying(true);
    };
    const { title, ...look } = MESSAGES[failure];
    return <EmptyView {...look} title={translate(title)} onRefresh={onRefresh} />;
  }
  return Object.assign(Later, { preload });
}
