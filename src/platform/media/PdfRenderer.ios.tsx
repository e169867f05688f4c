import { useEffect, useState, type ComponentProps } from 'react';
import { View } from 'react-native';
import PdfRendererView from 'react-native-pdf-renderer';

import { createQueue } from '../storage/queue';

/** In which the system surely makes a view, or lets it go. */
const MOMENT = 50;

const pause = () => new Promise((resolve) => setTimeout(resolve, MOMENT));

const inTurn = createQueue();

type Step = 'waits' | 'clears' | 'cleared' | 'shown';

/**
 * The library hears only the first view made since another one went away: the others would report
 * neither pages nor failures. So an empty view comes and goes before each, and they take turns.
 * Goes when the library listens for every view (seen in its version 2.3.0).
 */
export function PdfRenderer(props: ComponentProps<typeof PdfRendererView>) {
  const [step, setStep] = useState<Step>('waits');
  useEffect(() => {
    let isGone = false;
    const enter = async (next: Step) => {
      if (isGone) return;
      setStep(next);
      await pause();
    };
    void inTurn(async () => {
      await enter('clears');
      await enter('cleared');
      await enter('shown');
    });
    return () => {
      isGone = true;
    };
  }, []);
  if (step === 'shown') return <PdfRendererView {...props} />;
  return <View style={props.style}>{step === 'clears' && <PdfRendererView maxZoom={0} />}</View>;
}
