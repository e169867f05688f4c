/*
 * Creates the browser's video engine and decides how it opens a channel: straight between browsers
 * when `signalsUrl` is given, otherwise through the vendor's service.
 */
import type { VideoClient } from './videoTypes';

async function openWay(appId: string, signalsUrl?: string) {
  if (signalsUrl) {
    const { PeerChannel } = await import('./browser/PeerChannel');
    return (options: ConstructorParameters<typeof PeerChannel>[1]) =>
      new PeerChannel(signalsUrl, options);
  }
  const [{ default: service }, { openVendorChannel }] = await Promise.all([
    import('agora-rtc-sdk-ng'),
    import('./browser/vendorChannel'),
  ]);
  // Left out of builds without an account.
  if (!service?.createClient) throw new Error('This build has no video service.');
  return openVendorChannel(service, appId);
}

export const videoClient: VideoClient = {
  async createEngine(appId, signalsUrl) {
    // Both parts load side by side. When either fails, `createEngine` rejects and no engine is
    // built.
    const [{ BrowserEngine }, openChannel] = await Promise.all([
      import('./browser/BrowserEngine'),
      openWay(appId, signalsUrl),
    ]);
    return new BrowserEngine(openChannel);
  },
};
