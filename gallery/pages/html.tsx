/*
 * Draws the same sample texts through HTMLWrapper in its different modes: native, as a page of its
 * own, as a preview and as another user's text. Links are answered by an alert, set up once when
 * the module loads. One example first writes a picture into the database, and another changes the
 * link colour after the first draw.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { serveFeatureCalls } from '../../src/app/testing/serveFeatureCalls';
import { DefaultButton } from '../../src/components/buttons/DefaultButton';
import { HTMLWrapper } from '../../src/components/html/HtmlWrapper';
import { DatabaseManager } from '../../src/content/DatabaseManager';
import { showAlert } from '../../src/platform/dialogs/dialog';
import type { Examples } from '../examples';
import { attacks, mixed, programme, spyingPicture, table, welcome } from '../sampleTexts';

// Runs on import, before any example is drawn, so a call to navigateToUrl shows the address and
// doesn't leave the gallery.
serveFeatureCalls({ navigateToUrl: async (url) => showAlert(`Opens ${url}`) });

const harbour = { id: 'harbour', imageUrl: 'https://pictures.example/by-id.png' };

/** Once the open event's content holds the picture that the text names by its id. */
function WithContent() {
  // Holds back the text until the picture is stored; drawn earlier, it would look for an id that
  // isn't there yet.
  const [ready, setReady] = useState(false);
  useEffect(() => {
    // An effect may return only a cleanup function, and an async function returns a promise, so
    // the work sits in an inner function that the effect starts.
    const fill = async () => {
      // The event is set before the instance is asked for, and the flag is raised after the write.
      // If one of the awaited calls fails, the flag stays false and nothing is drawn.
      await DatabaseManager.setEventId('gallery');
      const database = await DatabaseManager.getInstance();
      database.write(() => database.create('Image', harbour));
      setReady(true);
    };
    void fill();
  }, []);
  return ready && <HTMLWrapper html={mixed} />;
}

/** As an event's details, which come before the event's colours. */
function InOtherColours() {
  // The first draw uses the starting colour. The button then changes only this property, which
  // shows whether a table already drawn follows it.
  const [linksColor, setLinksColor] = useState('#00695c');
  return (
    <>
      <HTMLWrapper html={table} linksColor={linksColor} />
      <DefaultButton title="Other colours" onPress={() => setLinksColor('#6a1b9a')} />
    </>
  );
}

/** As word processors begin paragraphs. */
const pasted = '<p class="MsoNormal" style="margin-left:-35.4pt">Pasted from a letter</p>';

/**
 * Hostile texts are drawn one by one with the text itself as key, so they must differ from each
 * other. 'By another user' joins them with the table and a picture into a single text instead.
 */
export const html: Examples = {
  'Information page': () => <HTMLWrapper html={welcome} />,
  Lists: () => <HTMLWrapper html={programme} />,
  'Everything with a rule of its own': () => <WithContent />,
  Table: () => <HTMLWrapper html={table} />,
  'Table in other colours': () => <InOtherColours />,
  Preview: () => <HTMLWrapper html={welcome} previewMode modalTitle="Welcome" />,
  'By another user': () => (
    <HTMLWrapper writtenByUser html={table + spyingPicture + attacks.join('')} />
  ),
  'Page of its own': () => (
    <View style={styles.page}>
      <HTMLWrapper html={welcome + pasted + table} useNativeRenderer={false} />
    </View>
  ),
  'Page of its own with a player': () => <HTMLWrapper html={mixed} useNativeRenderer={false} />,
  'Hostile texts': () => attacks.map((text) => <HTMLWrapper key={text} html={text} />),
  'Hostile texts in pages of their own': () =>
    attacks.map((text) => <HTMLWrapper key={text} html={text} useNativeRenderer={false} />),
};

/**
 * Widens the page by 16 on both sides.
 */
const styles = StyleSheet.create({ page: { marginHorizontal: -16 } });
