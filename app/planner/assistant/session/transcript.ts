import type { Segment, Transcript, TranscriptEntry } from '@/platform/languageModel'

export const textOf = (segments: readonly Segment[]): string =>
  segments
    .map(segment => (segment.type === 'text' ? segment.text : segment.type === 'structured' ? segment.json : ''))
    .join('')
    .trim()

type ToolCalls = Extract<TranscriptEntry, { type: 'toolCalls' }>
/** The model may leave a call without an id: its place names it then. */
export const toolCallId = ({ id: entryId, calls }: ToolCalls, position: number, index: number): string =>
  calls[index]?.id ?? `${entryId ?? position}-call-${index}`

export const toolCallOrder = (transcript: Transcript): string[] =>
  transcript.flatMap((entry, position) =>
    entry.type === 'toolCalls' ? entry.calls.map((_, index) => toolCallId(entry, position, index)) : [],
  )

const countOf = (transcript: Transcript, fits: (entry: TranscriptEntry) => boolean): number =>
  transcript.filter(fits).length
export const promptCount = (transcript: Transcript): number => countOf(transcript, ({ type }) => type === 'prompt')
/** Calls that the model made together count as one. */
export const toolCallCount = (transcript: Transcript): number => countOf(transcript, ({ type }) => type === 'toolCalls')
export const generatedTextCount = (transcript: Transcript): number =>
  countOf(
    transcript,
    entry => (entry.type === 'response' || entry.type === 'reasoning') && textOf(entry.segments) !== '',
  )
