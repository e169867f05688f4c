import { useState } from 'react';

import type { FloatTextInputProps } from '../../components/inputs/floatFields';
import { AuthLayer, type AuthLayerProps } from './AuthLayer';

type OneFieldStepProps = Omit<AuthLayerProps, 'submit' | 'inputs' | 'error' | 'children'> & {
  field: Partial<FloatTextInputProps> & { label: string };
  /** What the field holds at first. */
  given?: string;
  submitLabel: string;
  isLoading: boolean;
  disabled?: boolean;
  /** What is wrong with the text; nothing when it can be sent. */
  check: (text: string) => string;
  onSubmit: (text: string) => void;
  /** What the field says, beside what `check` has found at the last try. */
  errorOf: (problem: string) => string;
};

/** A step that asks for one thing. The keyboard's key does the same as the button. */
export function OneFieldStep(props: OneFieldStepProps) {
  const { field, given = '', submitLabel, isLoading, disabled, check, ...others } = props;
  const { onSubmit, errorOf, ...layer } = others;
  const [text, setText] = useState(given);
  const [problem, setProblem] = useState('');
  const submit = () => {
    if (isLoading || disabled) return;
    // Phones put a space behind an address that they fill in.
    const entered = field.type === 'email' ? text.trim() : text;
    const found = check(entered);
    setProblem(found);
    if (!found) onSubmit(entered);
  };
  return (
    <AuthLayer
      {...layer}
      inputs={[
        {
          // What is filled in needs no keyboard over the buttons.
          autoFocus: !given,
          ...field,
          returnKeyType: 'go',
          value: text,
          error: errorOf(problem),
          onChangeText: setText,
          onSubmitEditing: submit,
        },
      ]}
      submit={{ label: submitLabel, isLoading, disabled, onPress: submit }}
    />
  );
}
