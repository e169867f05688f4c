/** The second of two quick taps comes within so many ms. */
export const DOUBLE_TAP = 400;
