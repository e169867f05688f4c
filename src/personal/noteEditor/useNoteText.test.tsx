/*
 * Checks what becomes of a note that was written in two places. Pairs of texts go through
 * joinTexts first. Then useNoteText runs on a screen of a navigation stack, since it takes its
 * item from the route, with a small object as the editor and the database as the other place.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import type { EditorOperations } from '../../components/richText/editorOperations';
import { DatabaseManager } from '../../content/DatabaseManager';
import { createTestStore } from '../../root/testing/createTestStore';
import { joinTexts, saveNote } from '../notes';
import { useNoteText } from './useNoteText';

/**
 * Same word as the plain note, so a comparison of text alone would drop the picture.
 */
const PICTURE = '<p>Tides<img src="data:,"></p>';

test.each([
  ['<p>Tides</p>', '<p>Tides and <b>dunes</b></p>', '<p>Tides and <b>dunes</b></p>'],
  ['<p>Tides and dunes</p>', '<p>Tides</p>', '<p>Tides and dunes</p>'],
  ['<p>Tides, salt</p>', '<p>Tides, sand</p>', '<p>Tides, salt</p><p>Tides, sand</p>'],
  ['<p>Tides</p>', PICTURE, PICTURE],
  ['<p>Tides and dunes</p>', PICTURE, `<p>Tides and dunes</p>${PICTURE}`],
  ['', '<p>Tides</p>', '<p>Tides</p>'],
])('%s and %s lose nothing', (own, other, joined) => {
  expect(joinTexts(own, other)).toBe(joined);
});

const Stack = createNativeStackNavigator();

test('an editor that stays open after its text was kept goes on with what came from elsewhere', async () => {
  const event = 'note-text';
  await DatabaseManager.setEventId(event);
  let inEditor = '';
  const editor = {
    getContentHtml: async () => inEditor,
    setContentHTML: (html) => (inEditor = html ?? ''),
  } as Partial<EditorOperations> as EditorOperations;
  let text!: ReturnType<typeof useNoteText>;
  const Editor = () => {
    text = useNoteText({ current: editor });
    return null;
  };
  await render(
    <Provider store={createTestStore()}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="note" component={Editor} initialParams={{ item: { id: 'tides' } }} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  await text.begin();
  inEditor = '<p>Boats</p>';
  // Plays the sync: the stored text is no longer the one the editor began with, so readChange
  // joins it to '<p>Boats</p>'.
  await saveNote({ objectId: 'tides', event, content: '<p>Quotas</p>' });
  const kept = (await text.readChange())!;
  await saveNote({ objectId: 'tides', event, content: kept });
  // The joined text differs from what the editor showed, so it is put into inEditor. Without that
  // the last read would answer Boats and Nets, and Quotas would be gone.
  text.noteStored(kept);
  inEditor += '<p>Nets</p>';
  expect(await text.read()).toBe('<p>Boats</p><p>Quotas</p><p>Nets</p>');
});
