/*
 * Creates the video engine, and loads its module only when one is asked for.
 */
import type { VideoClient } from './videoTypes';

export const videoClient: VideoClient = {
  async createEngine(appId) {
    const { createVendorEngine } = await import('./vendorEngine');
    return createVendorEngine(appId);
  },
};
