import { setFeatureCalls, type FeatureCalls } from '../featureCalls';

/** Serves these calls as a test wants them, and leaves the others as they are. */
export const serveFeatureCalls = (given: Partial<FeatureCalls>) =>
  setFeatureCalls(given as FeatureCalls);
