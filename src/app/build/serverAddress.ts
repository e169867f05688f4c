import { codeServer } from '../../platform/device/codeServer';

/** Only a server on this computer is spoken to without encryption. */
const OWN = /^(http|ws):\/\/(localhost|127\.0\.0\.1|\[::1\])(?=[:/]|$)/i;

const withScheme = (address: string, scheme: string) => address.replace(/^[a-z]+:/i, `${scheme}:`);

/** A phone's debug build means the computer where it comes from, not the phone. */
const onOwnComputer = (address: string, scheme: string) =>
  address.replace(OWN, (_, _scheme, host: string) => `${scheme}://${codeServer || host}`);

export const toHttpAddress = (address: string): string =>
  OWN.test(address) ? onOwnComputer(address, 'http') : withScheme(address, 'https');

export const toSocketAddress = (address: string): string =>
  OWN.test(address) ? onOwnComputer(address, 'ws') : withScheme(address, 'wss');
