import { render, waitFor } from '@testing-library/react-native';
import { useLayoutEffect } from 'react';
import { PdfRenderer } from './PdfRenderer';

type Props = { source?: string; onPageChange?: (page: number, total: number) => void };

let isListening = false;

/** Listens as the library's iOS view does: one flag for all views, cleared by each that goes. */
function MockView({ source, onPageChange }: Props) {
  useLayoutEffect(() => {
    if (!isListening && source) onPageChange?.(0, 3);
    isListening = true;
    return () => {
      isListening = false;
    };
  }, [source, onPageChange]);
  return null;
}
jest.mock('react-native-pdf-renderer', () => MockView);

test('every document reports, also beside others', async () => {
  const heard: string[] = [];
  const names = ['a', 'b', 'c'];
  await render(
    <>
      {names.map((name) => (
        <PdfRenderer key={name} source={name} onPageChange={() => heard.push(name)} />
      ))}
    </>,
  );
  await waitFor(() => expect(heard).toEqual(names));
});
