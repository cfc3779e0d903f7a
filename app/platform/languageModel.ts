/** The language model of the device's own system: it answers in streamed turns, and calls the tools that it is given. */
export interface LanguageModel {
  availability(kind: ModelKind): ModelAvailability
  /** Starts a conversation; undefined if there is no model. */
  open(options: ModelOptions): ModelSession | undefined
  /** The kind of an error; "unknown" if the system doesn't tell. */
  errorCodeOf(error: unknown): ModelErrorCode
}

/** "system" is the model on the device, "pcc" the larger one that the system's maker runs for it. */
export type ModelKind = 'system' | 'pcc'
export type ModelAvailability =
  { status: 'available' } | { status: 'unavailable'; reason: 'osTooOld' | 'modelNotReady' }
export type ModelErrorCode =
  | 'cancelled'
  | 'guardrailViolation'
  | 'busy'
  | 'network'
  | 'quotaExceeded'
  | 'quotaApproaching'
  | 'contextWindowExceeded'
  | 'unknown'

interface ModelOptions {
  kind: ModelKind
  instructions: string
  tools: readonly DeviceTool[]
}
export interface DeviceTool {
  name: string
  description: string
  /** JSON schema of its arguments. */
  parameters: object
  /**
   * Runs a call and answers with a text for the model. Several calls of one answer come in any order, without waiting
   * for each other.
   */
  handler(callId: string, args: unknown): Promise<string>
}

export interface ModelSession {
  /** Loads the model ahead of the first message. */
  prewarm(): void
  /** Reports the whole transcript after each change. Throws errors that `errorCodeOf` knows. */
  streamResponse(
    prompt: string,
    onTranscript: (transcript: Transcript) => void,
    options: ResponseOptions,
  ): Promise<{ usage?: ModelUsage }>
  /** Ends the running response early. */
  cancel(): void
  getTranscript(): Promise<Transcript>
}
interface ResponseOptions {
  sampling: { type: 'greedy' }
  toolCallingMode: 'allowed'
  onUsage: (usage: ModelUsage) => void
}
export interface ModelUsage {
  input: { totalTokenCount: number; cachedTokenCount: number }
  output: { totalTokenCount: number; reasoningTokenCount: number }
  totalTokenCount: number
}

export type Transcript = readonly TranscriptEntry[]
export type TranscriptEntry =
  | { type: 'instructions' | 'prompt' | 'reasoning' | 'response'; id?: string; segments: readonly Segment[] }
  | { type: 'toolCalls'; id?: string; calls: readonly ToolCall[] }
  | { type: 'toolOutput'; id?: string; toolName?: string; segments: readonly Segment[] }
  | { type: 'unknown'; raw: unknown }
export type Segment =
  | { type: 'text'; text: string }
  | { type: 'structured'; schemaName: string; json: string }
  | { type: 'unknown'; raw: unknown }
export interface ToolCall {
  id?: string
  toolName: string
  argumentsJson: string
}

/** No system that the app is built for offers such a model yet. */
export const languageModel: LanguageModel = {
  availability: () => ({ status: 'unavailable', reason: 'osTooOld' }),
  open: () => undefined,
  errorCodeOf: () => 'unknown',
}
