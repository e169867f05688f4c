import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';

import { getConfiguration } from '../../app/selectors';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { installNewReleaseFromUrl } from '../../content/eventActions';
import { updateEnd, type EventRecord } from '../../content/eventConfigurationState';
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
  const dispatch = useAppDispatch();
  const start = useEffectEvent(() => {
    // A run that is under way goes on: this one joins it.
    if (needsUpdate) void dispatch(installNewReleaseFromUrl({ event, internalUpdate: true }));
    else dispatch(updateEnd());
  });
  useEffect(() => start(), [needsUpdate]);
  return (
    <Overlay visible={visible} keepsOutsideTaps label="Update">
      {needsUpdate && <UpdateCard event={event} onUpdateCancel={onUpdateCancel} />}
    </Overlay>
  );
}
