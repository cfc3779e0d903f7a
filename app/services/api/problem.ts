import type { ApiResponse, PROBLEM_CODE } from 'apisauce'

import { translate } from '@/i18n/translate'

import { Logger } from '../Logger'

/** Kinds of failures, for calls that answer with a kind. */
export type GeneralApiProblem =
  | { kind: 'cannot-connect' | 'timeout' | 'unknown'; temporary: true }
  | { kind: 'server' | 'unauthorized' | 'forbidden' | 'not-found' | 'rejected' | 'canceled' }
export type BadData = { kind: 'bad-data' }
/** The answer of such a call: "ok" with its data, or the kind of failure. */
export type Answer<Payload = object> = ({ kind: 'ok' } & Payload) | GeneralApiProblem | BadData

export function getGeneralApiProblem({
  problem,
  status,
}: {
  problem: PROBLEM_CODE | null
  status?: number | null
}): GeneralApiProblem | null {
  switch (problem) {
    case 'CONNECTION_ERROR':
    case 'NETWORK_ERROR':
      return { kind: 'cannot-connect', temporary: true }
    case 'TIMEOUT_ERROR':
      return { kind: 'timeout', temporary: true }
    case 'SERVER_ERROR':
      return { kind: 'server' }
    case 'UNKNOWN_ERROR':
      return { kind: 'unknown', temporary: true }
    case 'CANCEL_ERROR':
      return { kind: 'canceled' }
    case 'CLIENT_ERROR':
      if (status === 401) return { kind: 'unauthorized' }
      if (status === 403) return { kind: 'forbidden' }
      if (status === 404) return { kind: 'not-found' }
      return { kind: 'rejected' }
    default:
      return null
  }
}

/** Turns a response into such an answer. `read` converts its body; a body that can't be read is reported. */
export async function answerOf<Body, Payload extends object>(
  method: string,
  response: ApiResponse<Body>,
  read: (body: Body) => Payload | Promise<Payload>,
): Promise<Answer<Payload>> {
  const problem = response.ok ? null : getGeneralApiProblem(response)
  if (problem) return problem
  try {
    return { kind: 'ok', ...(await read(response.data as Body)) }
  } catch (error) {
    reportApiError(method, error)
    return { kind: 'bad-data' }
  }
}

/** The same for a call without data in its answer. */
export const doneOf = (response: Parameters<typeof getGeneralApiProblem>[0]): Answer =>
  getGeneralApiProblem(response) ?? { kind: 'ok' }

/** The body of a response. Throws if there is none. */
export function bodyOf<Body>({ ok, data, originalError }: ApiResponse<Body>): Body {
  if (!ok) throw new Error(originalError?.message)
  return data as Body
}

/** Reports a failure in the call named `method`. */
export const reportApiError = (method: string, error: unknown): string =>
  Logger.captureException(`api.${method} : ${error instanceof Error ? error.message : ''}`, error)

/** Throws the reason why a call about conversations has failed. */
export function handleConversationError({ data, status }: { data?: unknown; status?: number | null }): {
  errorMessage: string
} {
  const message = (data as { message?: string } | null)?.message || 'unknown'
  return {
    errorMessage: status === 401 && message.includes('Keyfold ID is not defined') ? 'MISSING_KEYFOLD_LOGIN' : message,
  }
}

/** Thrown when the room or the proposal was deleted. */
export class DeletedIntentError extends Error {
  override name = 'DeletedIntentError'
}

/** Thrown for a private project to which the user isn't invited, or not any more. */
export class ClosedProjectError extends Error {
  override name = 'ClosedProjectError'
  constructor() {
    super(translate('projectScreen.private.closed'))
  }
}

export class UnknownOrDeletedProjectError extends Error {
  override name = 'UnknownOrDeletedProjectError'
  /** Not certain: the service may only be out of order. */
  constructor(readonly isCertain = true) {
    super(translate('planner.errors.project_not_exist'))
  }
}

/** Fails with a sentence for the user when the project was deleted, or is closed to them, or their invitation has ended. */
export function ofOpenProject<Body>(response: ApiResponse<Body>): ApiResponse<Body> {
  if (isInvitationOver(response)) throw new Error(INVITATION_OVER)
  if (response.status === 403) throw new ClosedProjectError()
  if (response.status === 404) throw new UnknownOrDeletedProjectError()
  return response
}

const INVITATION_OVER = 'invitation_over'
export const isInvitationOver = ({ data }: { data?: unknown }): boolean =>
  (data as { error?: { id?: unknown } } | null | undefined)?.error?.id === INVITATION_OVER

/** Whether a request has failed because the user can't open the project any more. */
export const isOutOfReach = (error: unknown): boolean =>
  error instanceof ClosedProjectError || (error instanceof UnknownOrDeletedProjectError && error.isCertain)
