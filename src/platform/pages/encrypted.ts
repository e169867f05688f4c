import { codeServer } from '../device/codeServer';

/**
 * The systems of phones let an app load nothing without encryption, while browsers ask for pictures and
 * recordings with it wherever an author has left it out. Only the servers of a debug build speak without.
 */
export const encrypted = (url: string): string =>
  codeServer ? url : url.replace(/^http:/i, 'https:');
