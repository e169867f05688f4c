import type { QuestionLike } from './questionsState';

/** In milliseconds: nobody waits for it, and a full hall needs no more than five drawings a second. */
const PAUSE = 200;

/**
 * Throttle: takes likes from the live channel and hands them on together, so that the list is drawn
 * once for all of them. What comes during a load is handed on again behind it: the answer may be
 * older.
 */
export class ArrivingLikes {
  private readonly likes = new Map<number, QuestionLike>();
  private timer: ReturnType<typeof setTimeout> | undefined;
  private loads = 0;

  constructor(private readonly apply: (likes: QuestionLike[]) => void) {}

  add(like: QuestionLike): void {
    this.likes.set(like.id, like);
    this.timer ??= setTimeout(this.handOn, PAUSE);
  }

  async during<Answer>(load: Promise<Answer>): Promise<Answer> {
    this.loads += 1;
    const answer = await load;
    this.loads -= 1;
    this.handOn();
    return answer;
  }

  private readonly handOn = (): void => {
    clearTimeout(this.timer);
    this.timer = undefined;
    if (this.likes.size) this.apply([...this.likes.values()]);
    if (!this.loads) this.likes.clear();
  };
}
