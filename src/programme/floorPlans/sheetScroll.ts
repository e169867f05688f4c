import { createContext } from 'react';

/** Where the text of the sheet around a component begins to show, in points from its top. */
export const SheetScroll = createContext<(top: number) => void>(() => undefined);
