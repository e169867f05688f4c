import type { ViewProps } from 'react-native';

/** What makes a group of radio buttons of a view. */
export const radioGroup: ViewProps = { role: 'radiogroup' };
