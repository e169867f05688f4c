/*
 * Talks to the configurator: registers the device, updates its record and uploads samples.
 * Registering goes without authorization; the other two calls sign with the `_id` and `secret` of
 * the installation they are given, and refuse before any request when `_id` is missing.
 */
import { toBase64Latin1 } from '../../platform/storage/encoding';
import { checkForInternetConnection } from '../requests/callApi';
import { sendRequest } from '../requests/httpClient';
import { CONFIGURATOR_URL } from '../build/properties';

/** What the configurator knows about this device; it may hold more, which goes back with it. */
export type DeviceInstallation = {
  /**
   * Missing until the device is registered; its absence is what makes `setup` create a record.
   */
  _id?: string;
  secret?: string;
  osName: string;
  osVersion: number;
  devModel: string;
  devScreenDpi: number;
  devScreenHeight: number;
  devScreenWidth: number;
  [field: string]: unknown;
};

export type UploadedSample = {
  timestamp: number;
  name: string;
  object: string | null;
  arguments: string | null;
};

/**
 * Basic authorization with the device in the user's place: `_id` "a1" and `secret` "s" give the
 * Base64 form of "a1:s".
 */
const authorization = ({ _id, secret }: Partial<DeviceInstallation>) => ({
  Authorization: `Basic ${toBase64Latin1(`${_id}:${secret}`)}`,
});

/** Past `callApi`: the configurator knows no users, and nobody waits for these answers. */
async function send(method: string, url: string, data: unknown, headers = {}) {
  await checkForInternetConnection({ hideAlert: true });
  const answer = await sendRequest({
    baseURL: CONFIGURATOR_URL,
    url,
    method,
    data,
    headers: { 'Content-Type': 'application/json', ...headers },
  });
  // Callers cast this to the type they expect; nothing checks its shape at run time.
  return answer.data;
}

export const createInstallation = (installation: DeviceInstallation) =>
  send('POST', '/api/installation', installation) as Promise<DeviceInstallation>;

export async function updateInstallation(installation: DeviceInstallation) {
  // Without this check the template in `authorization` would write the missing id as the text
  // "undefined".
  if (!installation._id) throw new Error('installation._id must be set for update');
  const headers = authorization(installation);
  return (await send('PUT', '/api/installation', installation, headers)) as DeviceInstallation;
}

export async function sendSamples(
  installation: Partial<DeviceInstallation>,
  analyticSamples: UploadedSample[],
): Promise<void> {
  if (!installation._id) throw new Error('The device is not registered yet.');
  const body = { installation: installation._id, analyticSamples };
  await send('POST', '/api/general/analytics/', body, authorization(installation));
}
