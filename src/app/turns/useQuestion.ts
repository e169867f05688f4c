import { useEffect, useEffectEvent } from 'react';

import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import type { Kind } from './turns';
import { useTurn } from './useTurn';

type Question = {
  title: string;
  message: string;
  /** After any of them the question is no longer due. */
  answers: { text: string; onPress: () => void }[];
};

/** Asks once it is the question's turn. Without an answer it leaves with its screen, and comes again. */
export function useQuestion(kind: Kind, isDue: boolean, question: Question): void {
  const hasTurn = useTurn(kind, isDue);
  const ask = useEffectEvent((onAnswer: () => void) => {
    const { answers, ...texts } = question;
    const buttons = answers.map(({ text, onPress }) => ({
      text,
      onPress: () => {
        onAnswer();
        onPress();
      },
    }));
    return dialogQueue.add({ kind: 'alert', ...texts, buttons, leavesWithScreen: true });
  });
  useEffect(() => {
    if (!hasTurn) return undefined;
    let isAnswered = false;
    const id = ask(() => {
      isAnswered = true;
    });
    return () => {
      // An answered one leaves by itself, with a movement.
      if (!isAnswered) dialogQueue.remove(id);
    };
  }, [hasTurn]);
}
