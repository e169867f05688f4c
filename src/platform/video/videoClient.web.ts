import type { VideoClient } from './videoTypes';

export const videoClient: VideoClient = {
  async createEngine(appId, signalsUrl) {
    if (!signalsUrl) throw new Error('This build has no video service.');
    const { WebRtcEngine } = await import('./webRtc/WebRtcEngine');
    return new WebRtcEngine(signalsUrl);
  },
};
