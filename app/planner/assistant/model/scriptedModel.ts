import type { DeviceTool, LanguageModel, ModelSession, ModelUsage, Transcript } from '@/platform/languageModel'

import { ScriptedAnswer, ScriptedError } from './ScriptedAnswer'
import { type Reply, replyTo } from './script'

/**
 * Stands in for the device's language model, so that the assistant can be tried and tested where there is none. It
 * behaves like one: it thinks aloud, answers word by word, hands over calls in any order, and can be slow or fail.
 */
export const scriptedModel = (wordMs = 30): LanguageModel => ({
  availability: kind =>
    kind === 'system' ? { status: 'available' } : { status: 'unavailable', reason: 'modelNotReady' },
  open: ({ instructions, tools }) => new ScriptedSession(instructions, tools, wordMs),
  errorCodeOf: error => (error instanceof ScriptedError ? error.code : 'unknown'),
})

interface Output {
  ok: boolean
  reason?: string
}

class ScriptedSession implements ModelSession {
  private transcript: Transcript
  private answer: ScriptedAnswer | undefined

  constructor(
    instructions: string,
    private readonly tools: readonly DeviceTool[],
    private readonly wordMs: number,
  ) {
    this.transcript = [{ type: 'instructions', segments: [{ type: 'text', text: instructions }] }]
  }

  prewarm(): void {}
  cancel(): void {
    this.answer?.cancel()
  }
  async getTranscript(): Promise<Transcript> {
    return this.transcript
  }

  streamResponse: ModelSession['streamResponse'] = async (prompt, onTranscript, { onUsage }) => {
    if (this.answer) throw new ScriptedError('busy')
    const reply = replyTo(prompt)
    const before = this.transcript
    const answer = new ScriptedAnswer(reply.isSlow ? 20 * this.wordMs : this.wordMs, entries => {
      this.transcript = [...before, ...entries]
      onTranscript(this.transcript)
    })
    this.answer = answer
    try {
      await answer.pause()
      if (reply.failure === 'network') throw new ScriptedError('network')
      answer.add({ type: 'prompt', segments: [{ type: 'text', text: prompt }] })
      await answer.say('reasoning', reply.thought)
      const outputs = await this.call(reply.calls, answer)
      await answer.say('response', closingText(reply, outputs))
      if (reply.failure) throw new ScriptedError(reply.failure)
      const usage = usageOf(this.transcript)
      onUsage(usage)
      return { usage }
    } catch (error) {
      // A message that was stopped before there was an answer leaves no trace.
      if (answer.isEmpty) this.transcript = before
      throw error
    } finally {
      this.answer = undefined
    }
  }

  private async call(calls: Reply['calls'], answer: ScriptedAnswer): Promise<Output[]> {
    if (!calls.length) return []
    const made = calls.map(({ toolName, args }, i) => ({
      id: `scripted-${this.transcript.length}-${i}`,
      toolName,
      argumentsJson: JSON.stringify(args),
    }))
    answer.add({ type: 'toolCalls', calls: made })
    // The last call is handed over first, as real models keep no order.
    const work = [...made].reverse().map(({ id, toolName, argumentsJson }) => {
      const tool = this.tools.find(({ name }) => name === toolName)
      const output = tool?.handler(id, JSON.parse(argumentsJson)) ?? Promise.reject(new ScriptedError('unknown'))
      // Keeps a rejected call from being reported as unhandled: whoever waits for it gets the error, and after a
      // cancelled answer nobody does.
      output.catch(() => {})
      return { toolName, output }
    })
    const outputs: Output[] = []
    for (const { toolName, output } of work.reverse()) {
      const text = await answer.unlessCancelled(output)
      answer.add({ type: 'toolOutput', toolName, segments: [{ type: 'text', text }] })
      outputs.push(JSON.parse(text))
    }
    return outputs
  }
}

function closingText({ text }: Reply, outputs: readonly Output[]): string {
  const failed = outputs.find(({ ok }) => !ok)
  if (!failed) return text
  return failed.reason === 'user_cancelled'
    ? 'All right, I leave it as it is. What would you like instead?'
    : `That didn't work (${failed.reason}). Shall we try something else?`
}

/** Counts about four characters as a token. */
function usageOf(transcript: Transcript): ModelUsage {
  const tokensOf = (...types: string[]) =>
    Math.ceil(JSON.stringify(transcript.filter(({ type }) => types.includes(type))).length / 4)
  const input = tokensOf('instructions', 'prompt', 'toolOutput')
  const output = tokensOf('reasoning', 'response', 'toolCalls')
  return {
    input: { totalTokenCount: input, cachedTokenCount: 0 },
    output: { totalTokenCount: output, reasoningTokenCount: tokensOf('reasoning') },
    totalTokenCount: input + output,
  }
}
