import type { VideoClient } from './videoTypes';

export const videoClient: VideoClient = {
  createEngine: () => Promise.reject(new Error('This build has no video service.')),
};
