import { actions, messages } from './bridge';

const getters = {
  [messages.TITLE_HTML_RESPONSE]: actions.getTitleHtml,
  [messages.TITLE_TEXT_RESPONSE]: actions.getTitleText,
  [messages.CONTENT_HTML_RESPONSE]: actions.getContentHtml,
  [messages.SELECTED_TEXT_RESPONSE]: actions.getSelectedText,
} as const;

type Getter = (typeof getters)[keyof typeof getters];
type Pending = { answer: Promise<string>; resolve: (value: string) => void };

const LONGEST_WAIT = 5000;

/** Questions to the page. Its answers name no question, so there is one of a kind at a time. */
export function createEditorRequests(send: (type: Getter) => void) {
  const pending = new Map<Getter, Pending>();

  function ask(getter: Getter): Promise<string> {
    const asked = pending.get(getter);
    if (asked) return asked.answer;
    let settle: Pick<Pending, 'resolve'> | undefined;
    const answer = new Promise<string>((resolve, reject) => {
      const timer = setTimeout(() => {
        pending.delete(getter);
        // The callers compare this text.
        reject('timeout');
      }, LONGEST_WAIT);
      settle = {
        resolve: (value) => {
          clearTimeout(timer);
          pending.delete(getter);
          resolve(value);
        },
      };
    });
    pending.set(getter, { answer, ...settle! });
    send(getter);
    return answer;
  }

  return {
    ask,
    /** Whether the message was an answer. */
    settle(type: string, data: unknown): boolean {
      const getter = getters[type as keyof typeof getters];
      if (getter) pending.get(getter)?.resolve(data as string);
      return !!getter;
    },
  };
}
