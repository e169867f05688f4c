import { Platform } from 'react-native';

import { device } from '../../platform/device/device';
import type { DeviceInstallation } from './configuratorApi';
import { getSecret, retrieveData, storeData, storeSecret } from '../storage/storage';
import { DEVICE_INFO_KEY } from '../storage/storageKeys';

const SECRET_KEY = 'installationSecret';

const osName = () => {
  if (Platform.OS === 'ios') return device.isTablet ? 'ipad' : 'iphone';
  return device.isTablet ? 'androidtablet' : 'android';
};

export function configureDefaultInstallation(): DeviceInstallation {
  const { width, height } = device.window;
  const sides = [width, height].map((side) => Math.round(side * device.pixelRatio));
  return {
    osName: osName(),
    osVersion: Number.parseInt(device.systemVersion, 10) || 0,
    devModel: device.modelId,
    devScreenDpi: 160 * device.pixelRatio,
    devScreenHeight: Math.max(...sides),
    devScreenWidth: Math.min(...sides),
  };
}

/** Empty before the first registration and after a sign-out. */
export async function readInstallation(): Promise<Partial<DeviceInstallation>> {
  const stored = await retrieveData<Partial<DeviceInstallation>>(DEVICE_INFO_KEY);
  if (!stored) return {};
  // Older records carry their secret themselves.
  const secret = (await getSecret(SECRET_KEY)) || stored.secret;
  // A phone that was set up from a backup has no secrets: it registers anew.
  return secret ? { ...stored, secret } : {};
}

export async function storeInstallation({ secret, ...record }: DeviceInstallation): Promise<void> {
  await storeSecret(SECRET_KEY, secret ?? '');
  await storeData(DEVICE_INFO_KEY, JSON.stringify(record));
}
