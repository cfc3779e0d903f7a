/** The user, Stop or the tool itself has put an end to it. */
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
  /** Takes the card's question away, as there is nothing to ask. */
  cancel(reason?: string): void
  resolve(result: InteractionResult<Answer>): void
  /** Answers once, with whatever came first. */
  settled: Promise<InteractionResult<Answer>>
}
