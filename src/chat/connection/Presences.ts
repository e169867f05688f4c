type Heard = {
  participantId: number;
  /** Which of the member's devices tells. Empty: all of them have gone. */
  device: string;
  online: boolean;
};

/** Who is there, as far as this login has told. Each of a member's devices comes and goes by itself. */
export class Presences {
  private readonly devices = new Map<number, Set<string>>();

  /** Answers whether the member is there. */
  hear({ participantId, device, online }: Heard): boolean {
    const there = this.devices.get(participantId) ?? new Set();
    this.devices.set(participantId, there);
    if (online) there.add(device);
    else if (device) there.delete(device);
    else there.clear();
    return there.size > 0;
  }

  /** The server tells anew who is there, and nothing of those who have left meanwhile. */
  clear(): number[] {
    const known = [...this.devices.keys()];
    this.devices.clear();
    return known;
  }
}
