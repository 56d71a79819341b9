/**
 * How a stand-in treats a request. After `late`, `twice` and `lost` the work is done and only the answer misbehaves;
 * `refused` and `never` do nothing, and `wrong` does nothing but claims success, with nonsense for data.
 */
export type Manner = 'prompt' | 'late' | 'twice' | 'lost' | 'refused' | 'wrong' | 'never';

export interface Request {
  /** Does the work and answers how to tell of it. */
  serve(): (() => void) | Promise<() => void>;
  refuse(): void;
  talkNonsense(): void;
}

/** Decides when and how often a stand-in answers. It never answers inside the call, as no real host does. */
export class Answers {
  /** For requests that nothing is planned for. */
  usually: (operation: string) => Manner = () => 'prompt';
  private readonly planned: { operation: string; manner: Manner }[] = [];
  private readonly late: (() => void)[] = [];

  /** The next requests of that name meet these manners, one each. */
  plan(operation: string, ...manners: Manner[]): void {
    this.planned.push(...manners.map((manner) => ({ operation, manner })));
  }

  deliverLate(): void {
    for (const answer of this.late.splice(0)) answer();
  }

  async treat(operation: string, request: Request): Promise<void> {
    const index = this.planned.findIndex((entry) => entry.operation === operation);
    const manner = index < 0 ? this.usually(operation) : this.planned.splice(index, 1)[0]!.manner;
    await Promise.resolve();
    if (manner === 'never') return;
    if (manner === 'refused') return request.refuse();
    if (manner === 'wrong') return request.talkNonsense();
    const answer = await request.serve();
    if (manner === 'late') this.late.push(answer);
    if (manner === 'prompt' || manner === 'twice') answer();
    if (manner === 'twice') answer();
  }
}
