import { answers } from './bridge';

type Pending = { answer: Promise<string>; resolve: (value: string) => void };

const LONGEST_WAIT = 5000;

/** Questions to the page. Its answers name no question, so there is one of a kind at a time. */
export function createEditorRequests(send: (question: string) => void) {
  /** By the message that answers. */
  const pending = new Map<string, Pending>();

  function ask(question: string): Promise<string> {
    const [, message] = answers[question]!;
    const asked = pending.get(message);
    if (asked) return asked.answer;
    let settle: Pending['resolve'];
    const answer = new Promise<string>((resolve, reject) => {
      const timer = setTimeout(() => {
        pending.delete(message);
        // The callers compare this text.
        reject('timeout');
      }, LONGEST_WAIT);
      settle = (value) => {
        clearTimeout(timer);
        pending.delete(message);
        resolve(value);
      };
    });
    pending.set(message, { answer, resolve: settle! });
    send(question);
    return answer;
  }

  return {
    ask,
    /** Takes every message: some are answers. */
    settle: (type: string, data: unknown) => pending.get(type)?.resolve(data as string),
  };
}
