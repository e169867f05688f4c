import { CONFIGURATOR_URL, PRAVIK_URL, ZUVO_STUDIO_URL } from '../build/properties';
import { hostOf } from './linkAddress';

const hosts = [CONFIGURATOR_URL, PRAVIK_URL, ZUVO_STUDIO_URL].map(hostOf);

/** Whether an address belongs to one of the society's own servers. */
export const isOwnServer = (address: string) => {
  const host = hostOf(address);
  return host !== undefined && hosts.includes(host);
};
