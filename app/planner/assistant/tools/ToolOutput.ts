/*
 * Defines what a tool answers to the model, and reads such answers back for the interface. The
 * readers take either a record or its JSON text and go through one lenient parser, so unreadable
 * input gives an empty record instead of an exception. Each reader then checks the type of the
 * field it needs and falls back to a default.
 */
import { translate, type TextKey } from '@/i18n/translate'
import { PlannerAssistantToolFailureReasonValues } from '@/services/analytics/analyticsEvents'

/** The result of a tool, as the model gets it. */
export type ToolOutput =
  | { ok: true; /** Things of the plan. */ count?: number; productId?: string; productName?: string }
  | { ok: false; reason: string }
export type ToolFailureReason =
  (typeof PlannerAssistantToolFailureReasonValues)[keyof typeof PlannerAssistantToolFailureReasonValues]

export const refusal = <Reason extends ToolFailureReason | 'user_cancelled'>(reason: Reason) =>
  ({ ok: false, reason }) as const
export const NOT_EDITABLE = refusal('not_editable')
export const NO_SELECTION = refusal('no_selection')
export const USER_CANCELLED = refusal('user_cancelled')
export const PLANNER_FAILED = refusal('planner_error')

const reasons: readonly string[] = Object.values(PlannerAssistantToolFailureReasonValues)
const isFailureReason = (reason: unknown): reason is ToolFailureReason =>
  typeof reason === 'string' && reasons.includes(reason)

/** Outputs come as text from the model's transcript, and as records from the tools themselves. */
function fieldsOf(output: unknown): { ok?: unknown; reason?: unknown; count?: unknown } {
  // A null, or a record without `ok`, counts as empty, even if it has a reason or count.
  if (typeof output !== 'string') return typeof output === 'object' && output && 'ok' in output ? output : {}
  try {
    const read: unknown = JSON.parse(output)
    // Valid JSON may still be null or a number, from which no fields could be read.
    return typeof read === 'object' && read ? read : {}
  } catch {
    // Plain text such as "Done" lands here, and so counts as a success without a count.
    return {}
  }
}

/** An output counts as a success unless it says otherwise. */
export const toolOkFromOutput = (output: unknown): boolean => fieldsOf(output).ok !== false
export const readToolOk = (text: string): boolean => toolOkFromOutput(text)

export function failureReasonFromOutput(output: unknown): ToolFailureReason | null {
  const { reason } = fieldsOf(output)
  return isFailureReason(reason) ? reason : null
}
export function itemCountFromOutput(output: unknown): number | null {
  const { count } = fieldsOf(output)
  return typeof count === 'number' ? count : null
}

/**
 * Missing text or an unknown reason gets the fallback wording.
 */
export const failureText = (text: string | undefined): string =>
  translate(`plannerAssistant.ui.outcome.reasons.${failureReasonFromOutput(text) ?? 'fallback'}` satisfies TextKey)
/**
 * A count of 0 stays 0; just a missing one becomes undefined.
 */
export const successCount = (text: string | undefined): number | undefined => itemCountFromOutput(text) ?? undefined
