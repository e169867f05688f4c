import type { dataUrlOf as Phone } from './dataUrl';

/** Browsers pick pictures as such texts. */
export const dataUrlOf: typeof Phone = async ({ uri }) => uri;
