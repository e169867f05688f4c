/*
 * Shows the password and terms prompts and turns each into a promise that the caller can await.
 * `ask` stores the promise's resolver and opens a prompt, `close` notes the result and hides it,
 * and `onModalHide` gives the answer once it is gone. One question can be open at a time, and the
 * caller must render `prompts`, or no answer ever comes.
 */
import { useRef, useState } from 'react';

import { translate } from '../../app/texts/TranslationService';
import { isSecret } from '../../app/texts/validation';
import { PasswordModal } from '../../components/prompts/PasswordModal';
import { TermsModal } from '../../components/prompts/TermsModal';
import { Overlay } from '../../platform/dialogs/Overlay';
import type { KnownEvent } from '../opening/eventEntry';

type Gate = 'password' | 'terms';
type Question = { isPassed: boolean; answer: (isPassed: boolean) => void };

export const needsTerms = ({ termsEnabled, terms }: KnownEvent) =>
  !!termsEnabled && !!terms?.required;

/** The prompts before an installation. `ask` answers when the prompt has left the screen. */
export function useGatePrompts(event: KnownEvent, tintColor: string) {
  const [gate, setGate] = useState<Gate>();
  // Keeps the screen dim from one prompt to the next.
  const [hasNext, setHasNext] = useState(false);
  // A ref, because the answer has to outlast the renders between closing and hiding, and none of
  // them shows it.
  const question = useRef<Question>(undefined);

  const ask = (asked: Gate) =>
    new Promise<boolean>((answer) => {
      question.current = { isPassed: false, answer };
      setGate(asked);
      setHasNext(false);
    });
  const close = (isPassed: boolean) => {
    // Only noted here: the promise resolves in `onModalHide`, so the next prompt can't open while
    // this one is still leaving.
    if (question.current) question.current.isPassed = isPassed;
    setGate(undefined);
    // True only between a correct password and the terms; `ask` takes it back when the terms open.
    setHasNext(isPassed && gate === 'password' && needsTerms(event));
  };
  const onModalHide = () => {
    // Cleared before answering, so that a second hide event finds no question and answers nothing.
    const asked = question.current;
    question.current = undefined;
    asked?.answer(asked.isPassed);
  };

  const shared = { tintColor, onModalHide, onCancelPress: () => close(false) };
  const prompts = (
    <>
      <Overlay visible={hasNext} keepsOutsideTaps>
        {null}
      </Overlay>
      <PasswordModal
        {...shared}
        isVisible={gate === 'password'}
        subtitle={translate('passwordRequiredMessage')}
        onSubmitPress={(given) =>
          isSecret(given, event.hiddenPassword ?? '')
            ? close(true)
            : translate('eventIncorrectPasswordTitle')
        }
      />
      <TermsModal
        {...shared}
        isVisible={gate === 'terms'}
        termUrl={event.terms?.termUrl}
        onAcceptPress={() => close(true)}
      />
    </>
  );
  return { ask, prompts };
}
