/*
 * Offers a button that installs the given event, and shows the progress in its place while the
 * store's configuration says that something is loading.
 */
import { useSelector } from 'react-redux';

import { getConfiguration } from '../app/selectors';
import { useAppDispatch } from '../app/useAppDispatch';
import { DefaultButton } from '../components/buttons/DefaultButton';
import { MediumText } from '../components/text/texts';
import { installNewReleaseFromUrl } from '../content/eventActions';
import type { SocietyGridEntry } from '../society/societyState';

/** Installs an event, until its details screen is there. */
export function PlainEventDetails({ event }: { event: SocietyGridEntry }) {
  const dispatch = useAppDispatch();
  const { loading, progress } = useSelector(getConfiguration);
  const { id = '', name, legacyMenu, groupCanSignOnly, hasStudioReleases } = event;
  // Only these fields reach the installer; others of the entry, such as its subtitle, stay behind.
  const record = { id, name, legacyMenu, groupCanSignOnly, hasStudioReleases };
  // While loading, the button is gone, so a second press cannot start another installation from
  // here.
  return loading ? (
    <MediumText text={`${progress} %`} />
  ) : (
    <DefaultButton
      title="Install"
      onPress={() => void dispatch(installNewReleaseFromUrl({ event: record }))}
    />
  );
}
