/*
 * Checks the scripts that are sent to the editor page, the messages that come back, and the height
 * the editor gets. The first tests run a script against a proxy that notes each call, so they
 * compare what the page would be asked to do, not the script's wording. The later ones build an
 * editor whose scripts and dialogs land in arrays, and feed it JSON messages in the page's place.
 * Nothing here needs a web view.
 */
import { actions, handleAction } from './bridge';
import { createEditorOperations } from './editorOperations';
import { availableHeight } from './useEditorHeight';

type Call = [name: string, ...values: unknown[]];

/** Runs the script as a page does and tells what it called. */
function callOf(type: string, data?: unknown): Call {
  const calls: Call[] = [];
  const page = new Proxy(
    {},
    {
      // Whatever name the script uses exists and is a function, so a wrong name shows up in the
      // comparison instead of throwing.
      get:
        (_, name) =>
        (...all: unknown[]) =>
          calls.push([String(name), ...all]),
    },
  );
  // The script becomes the body of a function whose parameter is `zss_editor`, so that name means
  // the proxy there. Only the first call is returned.
  new Function('zss_editor', handleAction({ type, data })!)(page);
  return calls[0]!;
}

// Values change on their way: the number 484 arrives as a string, a missing title as an empty one,
// and a link's url comes before its title.
test.each<[string, unknown, Call]>([
  [actions.setStrikethrough, undefined, ['setStrikeThrough']],
  [actions.heading3, undefined, ['setHeading', 'h3']],
  [actions.removeFormat, undefined, ['removeFormating']],
  [actions.restoreSelection, undefined, ['restorerange']],
  [actions.setTitleHtml, undefined, ['setTitleHTML', '']],
  [actions.setEditorHeight, 484, ['setEditorHeight', '484']],
  [actions.updateLink, { title: 'a', url: 'b' }, ['updateLink', 'b', 'a']],
  [actions.insertImage, { src: 'data:x' }, ['insertImage', '{"src":"data:x"}']],
])('"%s" calls its function of the page', (type, data, call) => {
  expect(callOf(type, data)).toEqual(call);
});

test('a text arrives unchanged, and no mark of it ends the script', () => {
  const text = `"it's" \\ </script> \b\f\n\r\t \u2028\u2029 \${x} é 😀`;
  expect(callOf(actions.setContentHtml, text)).toEqual(['setContentHTML', text]);
  const script = handleAction({ type: actions.setContentHtml, data: text })!;
  expect(script).not.toMatch(/<\/script|[\u2028\u2029\n]/);
});

function createEditor() {
  const scripts: string[] = [];
  const dialogs: unknown[][] = [];
  const editor = createEditorOperations({
    run: (script) => scripts.push(script),
    footerHeight: () => undefined,
    showLinkDialog: (...link) => dialogs.push(link),
    onReady: () => undefined,
  });
  const post = (type: string, data?: unknown) => editor.onMessage(JSON.stringify({ type, data }));
  return { editor, post, scripts, dialogs };
}

test('questions are answered once, and fail after five seconds', async () => {
  // The clock must be faked before the first question, since asking starts the timer.
  jest.useFakeTimers();
  const { editor, post } = createEditor();
  // The second call joins the question that is still open, so one response settles both. The
  // title's response in between must not.
  const both = [editor.getContentHtml(), editor.getContentHtml()];
  post('TITLE_HTML_RESPONSE', 'another');
  post('CONTENT_HTML_RESPONSE', '<p>a</p>');
  expect(await Promise.all(both)).toEqual(['<p>a</p>', '<p>a</p>']);

  // The catch is attached at once; otherwise the rejection would have no handler when the timer
  // fires.
  const late = editor.getContentHtml().catch((reason) => reason);
  jest.advanceTimersByTime(4999);
  // Asked at 4999 ms, so one millisecond later the first question fails while this one still has
  // 4999 ms to wait.
  const text = editor.getSelectedText();
  jest.advanceTimersByTime(1);
  expect(await late).toBe('timeout');
  post('CONTENT_HTML_RESPONSE', 'too late');
  post('SELECTED_TEXT_RESPONSE', 'b');
  expect(await text).toBe('b');
  jest.useRealTimers();
});

test('a page that starts again gets what was written', async () => {
  const { editor, post } = createEditor();
  editor.setContentHTML('<p>Tides</p>');
  const answer = editor.getContentHtml();
  // The answer differs from what was set, which shows that the page's own text replaces it as the
  // last content.
  post('CONTENT_HTML_RESPONSE', '<p>Tides and dunes</p>');
  await answer;
  expect(editor.getLastContent()).toBe('<p>Tides and dunes</p>');
});

test('listeners hear the page, and what is no message changes nothing', () => {
  const { editor, post, dialogs } = createEditor();
  const heard: unknown[] = [];
  editor.registerToolbar((items) => heard.push(items));
  editor.registerContentChangeListener((content) => heard.push(`1 ${content}`));
  editor.registerContentChangeListener((content) => heard.push(`2 ${content}`));
  // In turn: no JSON at all, JSON without an object, a known type without its data, and a type
  // that a plain object would find among its inherited names.
  for (const text of ['', 'null', '{"type":"LINK_TOUCHED"}', '{"type":"constructor"}'])
    editor.onMessage(text);
  post('SELECTION_CHANGE', { items: ['bold'] });
  post('CONTENT_CHANGE', { content: 'a' });
  post('LINK_TOUCHED', { title: 'Map', url: 'qz://Map' });
  expect(heard).toEqual([['bold'], '1 a', '2 a']);
  expect(dialogs).toEqual([['Map', 'qz://Map']]);
});

test('the editor fills what the keyboard leaves', () => {
  // 800 - 300 - 16 = 484, and below 800 - (10 + 5) = 785.
  expect(availableHeight({ deviceHeight: 800, contentInset: { top: 16 } }, 300)).toBe(484);
  expect(availableHeight({ deviceHeight: 800, style: { marginTop: 10, marginBottom: 5 } }, 0)).toBe(
    785,
  );
});
