import type { Segment, Transcript, TranscriptEntry } from '@/platform/languageModel'

export const textOf = (segments: readonly Segment[]): string =>
  segments
    .map(segment => (segment.type === 'text' ? segment.text : segment.type === 'structured' ? segment.json : ''))
    .join('')
    .trim()

type ToolCalls = Extract<TranscriptEntry, { type: 'toolCalls' }>
/** The id of a call. If the model left it out, its place in the transcript serves. */
export const toolCallId = ({ id: entryId, calls }: ToolCalls, position: number, index: number): string =>
  calls[index]?.id ?? `${entryId ?? position}-call-${index}`

export const toolCallOrder = (transcript: Transcript): string[] =>
  transcript.flatMap((entry, position) =>
    entry.type === 'toolCalls' ? entry.calls.map((_, index) => toolCallId(entry, position, index)) : [],
  )

const countOf = (transcript: Transcript, fits: (entry: TranscriptEntry) => boolean): number =>
  transcript.filter(fits).length
export const promptCount = (transcript: Transcript): number => countOf(transcript, ({ type }) => type === 'prompt')
/** The number of times that the model used tools; calls that it made together count as one. */
export const toolCallCount = (transcript: Transcript): number => countOf(transcript, ({ type }) => type === 'toolCalls')
export const generatedTextCount = (transcript: Transcript): number =>
  countOf(
    transcript,
    entry => (entry.type === 'response' || entry.type === 'reasoning') && textOf(entry.segments) !== '',
  )
