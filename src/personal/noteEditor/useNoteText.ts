import { useEffect, useEffectEvent, useRef, type RefObject } from 'react';
import { useSelector } from 'react-redux';

import { useRouteParams } from '../../app/hooks/useRouteParams';
import { stripWithoutNewlines } from '../../app/texts/texts';
import type { EditorOperations } from '../../components/richText/editorOperations';
import { getItemById } from '../../content/queries/queries';
import { joinTexts } from '../notes';
import { getReceived } from '../personalState';

/** The text in an open editor. Meanwhile a sync may bring what the member has written elsewhere. */
export function useNoteText(editor: RefObject<EditorOperations | null>) {
  const { item, content = '' } = useRouteParams<'NotesEditor'>();
  /** What was stored when the editor got its text, and that text as the editor gives it back. */
  const begun = useRef(content);
  const first = useRef<string>(undefined);
  const shown = useRef<string>(undefined);

  const readEditor = async () => {
    if (!editor.current) throw new Error('The editor is not there yet.');
    return (shown.current = await editor.current.getContentHtml());
  };
  const readStored = async () => {
    const id = item?.objectId || item?.id;
    return (id && (await getItemById('Notes', id))?.content) || begun.current;
  };
  const read = async () => {
    const html = await readEditor();
    const stored = await readStored();
    if (stored === begun.current) return html;
    return html === first.current ? stored : joinTexts(html, stored);
  };
  const isChanged = async () => {
    const html = await readEditor();
    const isOtherText = stripWithoutNewlines(html) !== stripWithoutNewlines(begun.current);
    // Pictures and formats are no text.
    return isOtherText || html !== (first.current ?? html);
  };

  /** Who has typed nothing yet goes on with the newer text. */
  const follow = async () => {
    // A question that comes before the editor is ready is lost, and the next one waits with it.
    if (first.current === undefined) return;
    const stored = await readStored();
    if (stored === begun.current || (await isChanged())) return;
    begun.current = stored;
    editor.current?.setContentHTML(stored);
    first.current = await readEditor();
  };
  const followSync = useEffectEvent(() => void follow().catch(() => undefined));
  const received = useSelector(getReceived);
  useEffect(() => followSync(), [received]);

  return {
    read,
    /** What the editor would save, once its member has written something. */
    readChange: async () => ((await isChanged()) ? read() : undefined),
    isReady: () => first.current !== undefined,
    begin: async () => {
      // The editor may begin again, with what was written so far.
      first.current ??= await readEditor();
      await follow();
    },
    /** What `readChange` has answered is stored now, and the editor may stay open. */
    noteStored: (html: string) => {
      begun.current = html;
      // Or the next save would lose what had come from elsewhere.
      if (html !== shown.current) editor.current?.setContentHTML(html);
    },
  };
}
