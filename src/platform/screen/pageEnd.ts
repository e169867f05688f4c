type OnPageEnd = (listener: () => void) => () => void;

/** A browser's page is closed or loaded anew. Apps are not told of their end. */
export const onPageEnd: OnPageEnd = () => () => undefined;
