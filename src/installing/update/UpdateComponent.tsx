/*
 * Starts the pending update of an event on mounting or when the store's `needsUpdate` changes,
 * then shows the card in an overlay as long as the store holds an installation for that event.
 * `visible` governs the overlay alone: the update starts even while it is false.
 */
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';

import { getConfiguration } from '../../app/selectors';
import type { AppState } from '../../app/store';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { installNewReleaseFromUrl } from '../../content/eventActions';
import type { EventRecord } from '../../content/eventConfigurationState';
import { getInstallation } from '../../content/installing/installationsState';
import { Overlay } from '../../platform/dialogs/Overlay';
import { UpdateCard } from './UpdateCard';

type UpdateComponentProps = {
  event: EventRecord;
  visible?: boolean;
  onUpdateCancel?: () => void;
};

/** Installs a newer release of the open event while the user waits. */
export function UpdateComponent({ event, visible = false, onUpdateCancel }: UpdateComponentProps) {
  const { needsUpdate } = useSelector(getConfiguration).update;
  const isUnderWay = useSelector((state: AppState) => !!getInstallation(state, event.id));
  const dispatch = useAppDispatch();
  const start = useEffectEvent(() => {
    if (needsUpdate && !isUnderWay)
      void dispatch(installNewReleaseFromUrl({ event, internalUpdate: true }));
  });
  // `isUnderWay` is read when this runs but is no dependency, so an installation that ends with
  // `needsUpdate` still true doesn't start the next one.
  useEffect(() => start(), [needsUpdate]);
  return (
    <Overlay visible={visible} keepsOutsideTaps label="Update">
      {isUnderWay && <UpdateCard event={event} onUpdateCancel={onUpdateCancel} />}
    </Overlay>
  );
}
