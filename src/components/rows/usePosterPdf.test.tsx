/*
 * Checks which poster usePosterPdf chooses and how often it asks the backend. Each case draws the
 * poster, removes it and draws it again, so the second drawing shows what the cache kept. A
 * counter in the served call tells the requests apart from cached answers.
 */
import { render, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { serveFeatureCalls } from '../../app/testing/serveFeatureCalls';
import { DatabaseManager } from '../../content/DatabaseManager';
import { createTestStore } from '../../root/testing/createTestStore';
import { resetPostersPdf, usePosterPdf } from './usePosterPdf';

const EVENT = 'posters-event';
const studio = { name: 'studio', url: 'https://example.org/studio.pdf' };

type Presenter = { uploadedPresentationUrl?: string; uploadedPresentationFilename?: string };

const presenter = (name: string): Presenter => ({
  uploadedPresentationUrl: `https://example.org/${name}.pdf`,
  uploadedPresentationFilename: name,
});

/**
 * Set back by answerWith, so each case counts only its own requests.
 */
let asked = 0;

function answerWith(answer: Presenter[] | Error) {
  asked = 0;
  serveFeatureCalls({
    getVirtualEventSession: async () => {
      asked += 1;
      if (answer instanceof Error) throw answer;
      return { VirtualEventUsers: answer };
    },
  });
}

function Poster({ type, file }: { type: string; file?: typeof studio }) {
  // Every case uses the same item id, so all of them share one cache entry.
  const { posterPdf } = usePosterPdf('talk', file, type);
  return <Text>{`Poster: ${posterPdf.name || 'none'}`}</Text>;
}

beforeAll(async () => {
  createTestStore();
  await DatabaseManager.setEventId(EVENT);
  const database = await DatabaseManager.getInstance();
  database.write(() => {
    database.create('Type', { id: 'open', event: EVENT, posterAvailableToAttendees: true });
    // Without posterAvailableToAttendees the type counts as not offering posters.
    database.create('Type', { id: 'closed', event: EVENT });
  });
});

// The cache belongs to the module and outlives a case: the first case's poster would otherwise
// answer the second.
beforeEach(resetPostersPdf);

// The empty presenter stands first to show that users without an upload are passed over. A failure
// is not cached, so the offline case asks once per drawing, 2 in all; the closed type never asks.
it.each([
  ['the first upload', 'open', [{}, presenter('first'), presenter('second')], 'first', 1],
  ['the file of the event without an upload', 'open', [{}], 'studio', 1],
  ['none when its type keeps posters back', 'closed', [presenter('first')], 'none', 0],
  ['none when the backend cannot be asked', 'open', new Error('offline'), 'none', 2],
])('takes %s, and asks once for it', async (_, type, answer, name, requests) => {
  answerWith(answer);
  const { unmount } = await render(<Poster type={type} file={studio} />);
  await waitFor(() => expect(screen.getByText(`Poster: ${name}`)).toBeOnTheScreen());
  await unmount();
  const { rerender } = await render(<Poster type={type} file={studio} />);
  // Read without waiting: the name must be there at the first drawing, straight from the cache.
  expect(screen.getByText(`Poster: ${name}`)).toBeOnTheScreen();
  expect(asked).toBe(requests);
  // Another list has gone.
  resetPostersPdf();
  // The cache is empty now, yet the name stays, because the mounted hook holds its poster in its
  // own state.
  await rerender(<Poster type={type} file={studio} />);
  expect(screen.getByText(`Poster: ${name}`)).toBeOnTheScreen();
});
