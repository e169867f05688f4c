import type { ComponentProps } from 'react';
import { TextInput } from 'react-native';

/** A text field that grows with its text. */
export const MultilineInput = (props: ComponentProps<typeof TextInput>) => (
  <TextInput {...props} multiline />
);
