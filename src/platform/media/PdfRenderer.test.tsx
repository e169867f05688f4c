/*
 * Checks that documents mounted together each report their pages, against a mock whose views share
 * one flag as the library's do.
 */
import { render, waitFor } from '@testing-library/react-native';
import { useLayoutEffect } from 'react';
import { Platform } from 'react-native';
import { PdfRenderer } from './PdfRenderer';

type Props = { source?: string; onPageChange?: (page: number, total: number) => void };

let isListening = false;

/** The library's iOS view has one flag for all, cleared by each that goes: it hears only the first. */
function MockView({ source, onPageChange }: Props) {
  useLayoutEffect(() => {
    const hears = Platform.OS === 'android' || !isListening;
    // The empty view that comes before each document has no source: it reports nothing, but clears
    // the flag when it goes.
    if (hears && source) onPageChange?.(0, 3);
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
  // Equal order holds too, since the renderers take turns: a, then b, then c.
  await waitFor(() => expect(heard).toEqual(names));
});
