/*
 * Plays an answer into a transcript, reporting each new state through `onChange`. Pauses between
 * words race against one shared promise that `cancel` rejects, so stopping ends `say` with a
 * `ScriptedError`.
 */
import type { ModelErrorCode, Transcript, TranscriptEntry } from '@/platform/languageModel'

export class ScriptedError extends Error {
  constructor(readonly code: ModelErrorCode) {
    super(code)
  }
}

/** An answer that appears word by word, until it is complete or stopped. */
export class ScriptedAnswer {
  private entries: Transcript = []
  private readonly cancelled: Promise<never>
  cancel: () => void = () => {}

  constructor(
    private readonly wordMs: number,
    private readonly onChange: (entries: Transcript) => void,
  ) {
    this.cancelled = new Promise((_, reject) => {
      this.cancel = () => reject(new ScriptedError('cancelled'))
    })
    // Keeps a cancellation from surfacing as an unhandled rejection when nothing is waiting.
    this.cancelled.catch(() => {})
  }

  /** It was stopped before its first word or call. */
  get isEmpty(): boolean {
    return !this.entries.some(({ type }) => type === 'response' || type === 'toolCalls')
  }

  /**
   * Cancelling ends only the waiting; the work itself runs on.
   */
  unlessCancelled = <Result>(work: Promise<Result>): Promise<Result> => Promise.race([work, this.cancelled])
  pause = (): Promise<void> => this.unlessCancelled(new Promise(resolve => setTimeout(resolve, this.wordMs)))

  add(entry: TranscriptEntry): void {
    this.entries = [...this.entries, entry]
    this.onChange(this.entries)
  }

  async say(type: 'reasoning' | 'response', text: string): Promise<void> {
    // Each round starts again from these entries, so the growing text replaces its shorter form.
    // Two words give three updates, the first one empty.
    const before = this.entries
    const words = text.split(' ')
    for (let said = 0; said <= words.length; said++) {
      this.entries = before
      this.add({ type, segments: [{ type: 'text', text: words.slice(0, said).join(' ') }] })
      await this.pause()
    }
  }
}
