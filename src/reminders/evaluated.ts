import { retrieveData, storeData } from '../app/storage/storage';

const keyOf = (objectId: string) => `evaluated_${objectId}`;

/** Whether this device has seen the session's evaluation form being sent. */
export const checkIfEvaluated = async (objectId: string): Promise<boolean> =>
  Boolean(await retrieveData(keyOf(objectId)));

export const rememberEvaluated = (objectId: string) => storeData(keyOf(objectId), 'true');
