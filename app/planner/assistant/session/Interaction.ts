/** The question was ended by the user, by Stop or by the tool itself. */
export interface Cancellation {
  cancelled: true
  reason: string
}
export type Answered<Answer> = { cancelled: false } & Answer
export type InteractionResult<Answer> = Answered<Answer> | Cancellation

/** A card in the conversation on which a tool waits for the user. */
export type Interaction<Data = unknown, Answer = unknown> = {
  id: string
  toolCallId: string
  data: Data
} & ({ lifecycle: 'active'; result?: undefined } | { lifecycle: 'resolved'; result: InteractionResult<Answer> })

/** The tool's side of its card. */
export interface InteractionHandle<Data = unknown, Answer = unknown> {
  id: string
  update(data: Data): void
  /** Withdraws the question, as there is nothing to ask. */
  cancel(reason?: string): void
  resolve(result: InteractionResult<Answer>): void
  /** Resolves once, with the first answer or cancellation. */
  settled: Promise<InteractionResult<Answer>>
}
