/** Jitter: phones that have failed at the same moment must not all come back at the same moment. */
export const spreadOut = (delay: number) => delay * (1 - Math.random() / 2);
