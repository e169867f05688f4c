import { isEventInstalled } from '../../app/selectors';
import { store } from '../../app/store';
import { installEventFromRealm } from '../../content/eventActions';
import { toEventRecord, type KnownEvent } from './eventEntry';
import { removalEnded } from './removalEnded';
import { isRefusedByGroup } from './refusals';

/**
 * Opens an event that is on the device, for something that lies in it. Answers false when its group
 * keeps the user out, who then knows.
 */
export async function openInstalledEvent(entry: KnownEvent): Promise<boolean> {
  await removalEnded(entry.id);
  if (!isEventInstalled(store.getState(), entry.id)) return false;
  if (await isRefusedByGroup(entry, () => true)) return false;
  await store.dispatch(installEventFromRealm({ event: toEventRecord(entry) }));
  return true;
}
