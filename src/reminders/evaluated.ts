import { getAllKeys, removeData, retrieveData, storeData } from '../app/storage/storage';

const START = 'evaluated_';
const keyOf = (objectId: string) => START + objectId;

/** Whether this device has seen the session's evaluation form being sent. */
export const checkIfEvaluated = async (objectId: string): Promise<boolean> =>
  Boolean(await retrieveData(keyOf(objectId)));

export const rememberEvaluated = (objectId: string) => storeData(keyOf(objectId), 'true');

/** The next member has an opinion of their own. */
export async function forgetEvaluated(): Promise<void> {
  const keys = (await getAllKeys()) || [];
  await Promise.all(keys.filter((key) => key.startsWith(START)).map(removeData));
}
