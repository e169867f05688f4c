import { later } from '../../components/later';

/** An event's details with its install, update or open button. */
export const InstallableEvent = later(
  async () => (await import('./EventDetailsContainer')).EventDetailsContainer,
);
