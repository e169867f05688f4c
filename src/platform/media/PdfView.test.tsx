/*
 * Mounts the view with a renderer that fails at once, and expects the failure to be told and the
 * file to be gone.
 */
import { render, waitFor } from '@testing-library/react-native';
import { useEffect } from 'react';

import { folderOfDocuments } from './keptDocuments';
import PdfView from './PdfView';

/** The library's view where it finds no document. */
function MockRenderer({ onError }: { onError?: () => void }) {
  useEffect(() => onError?.(), [onError]);
  return null;
}
jest.mock('react-native-pdf-renderer', () => MockRenderer);

test('a page that came in place of a document is not kept', async () => {
  let hasFailed = false;
  const onError = () => (hasFailed = true);
  await render(<PdfView url="https://orvane.org/plan.pdf" eventId="tides" onError={onError} />);
  await waitFor(() => expect(hasFailed).toBe(true));
  // The renderer mounts only once a file is there, so an empty list means it was deleted.
  expect(folderOfDocuments('tides').list()).toEqual([]);
});
