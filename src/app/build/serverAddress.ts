/** Only a server on this computer is spoken to without encryption. */
const mayBePlain = (address: string) =>
  /^(http|ws):\/\/(localhost|127\.0\.0\.1|\[::1\])([:/]|$)/i.test(address);

const withScheme = (address: string, scheme: string) => address.replace(/^[a-z]+:/i, `${scheme}:`);

export const toHttpAddress = (address: string): string =>
  withScheme(address, mayBePlain(address) ? 'http' : 'https');

export const toSocketAddress = (address: string): string =>
  withScheme(address, mayBePlain(address) ? 'ws' : 'wss');
