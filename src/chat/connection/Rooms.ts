type Answer = 'presence' | 'message';
type Awaited = { room: string; answer: Answer; /** Of the message. */ id?: string };
type Waiting = Awaited & { settle(error?: Error): void };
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

  /**
   * Every room answers the user's own presence and messages by sending them back, those from another
   * device, too. Few servers leave out a message's id.
   */
  hear(heard: Awaited & { nick: string; isThere?: boolean }): void {
    const { room: jid, nick, answer, id, isThere = true } = heard;
    const room = this.rooms.get(jid);
    if (room?.nick !== nick) return;
    room.isIn = isThere;
    if (!isThere) return;
    this.settle((one) => one.room === jid && one.answer === answer && (!id || one.id === id));
  }

  refuse(jid: string, id?: string): void {
    this.settle((one) => one.room === jid && one.id === id, new Error('The room refuses this.'));
  }

  private settle(test: (waiting: Waiting) => boolean, error?: Error): void {
    this.waiting.find(test)?.settle(error);
  }

  /** Asks, and waits for the room's answer. */
  async answerOf(awaited: Awaited, ask: () => Promise<void>): Promise<void> {
    let settle: Waiting['settle'] = () => undefined;
    const answered = new Promise<void>((resolve, reject) => {
      settle = (error) => (error ? reject(error) : resolve());
    });
    const waiting = { ...awaited, settle };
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
