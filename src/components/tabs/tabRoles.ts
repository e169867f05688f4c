import type { ViewProps } from 'react-native';

/** What makes a strip of tabs of a view. */
export const tabList: ViewProps = { role: 'tablist' };

export type TabRole = Pick<ViewProps, 'role' | 'aria-selected' | 'tabIndex'>;

/** What makes a tab of a button in it. */
export const tabOf = (isChosen: boolean): TabRole => ({ role: 'tab', 'aria-selected': isChosen });
