type Answer = 'presence' | 'message';
type Waiting = { room: string; answer: Answer; settle(error?: Error): void };
type Room = { nick: string; isIn: boolean };

const ANSWER_LIMIT = 10_000;

/** The rooms that the user wants to be in, and what the app waits for from them. */
export class Rooms {
  private readonly rooms = new Map<string, Room>();
  private waiting: Waiting[] = [];

  all = () => Array.from(this.rooms, ([jid, { nick }]) => ({ jid, nick }));
  isIn = (jid: string) => this.rooms.get(jid)?.isIn ?? false;

  add(jid: string, nick: string): void {
    if (!this.rooms.has(jid)) this.rooms.set(jid, { nick, isIn: false });
  }

  remove(jid: string): void {
    this.rooms.delete(jid);
  }

  /** The server has taken the user out of every room. */
  reset(): void {
    this.rooms.forEach((room) => (room.isIn = false));
    this.waiting
      .filter(({ answer }) => answer === 'message')
      .forEach(({ settle }) => settle(new Error('The connection was lost.')));
  }

  clear(): void {
    this.reset();
    this.rooms.clear();
  }

  /** Every room answers the user's own presence and messages by sending them back. */
  hear(jid: string, nick: string, answer: Answer, isThere = true): void {
    const room = this.rooms.get(jid);
    if (room?.nick !== nick) return;
    room.isIn = isThere;
    if (isThere) this.settle((waiting) => waiting.room === jid && waiting.answer === answer);
  }

  refuse(jid: string): void {
    this.settle(({ room }) => room === jid, new Error('The room refuses this.'));
  }

  private settle(test: (waiting: Waiting) => boolean, error?: Error): void {
    this.waiting.find(test)?.settle(error);
  }

  /** Asks, and waits for the room's answer. */
  async answerOf(room: string, answer: Answer, ask: () => Promise<void>): Promise<void> {
    let settle: Waiting['settle'] = () => undefined;
    const answered = new Promise<void>((resolve, reject) => {
      settle = (error) => (error ? reject(error) : resolve());
    });
    const waiting = { room, answer, settle };
    this.waiting.push(waiting);
    const timer = setTimeout(() => settle(new Error('The room is silent.')), ANSWER_LIMIT);
    try {
      await Promise.all([ask(), answered]);
    } finally {
      clearTimeout(timer);
      this.waiting = this.waiting.filter((other) => other !== waiting);
    }
  }
}
