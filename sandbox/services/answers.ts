import { HTTPException } from 'hono/http-exception'
import type { ContentfulStatusCode } from 'hono/utils/http-status'

/** Ends the request with this status, and a body where the app reads one. */
export function refuse(status: ContentfulStatusCode, body?: object): never {
  throw new HTTPException(status, { res: body ? Response.json(body, { status }) : new Response(null, { status }) })
}

/** The entry that was asked for; without one the answer is 404, or what the app expects instead. */
export const found = <T>(entry: T | undefined, status: ContentfulStatusCode = 404, body?: object): T =>
  entry ?? refuse(status, body)

/** A whole number out of a query or path; anything else is a mistake of the caller. */
export function wholeNumber(text: string | undefined, otherwise?: number): number {
  if ((text === undefined || text === '') && otherwise !== undefined) return otherwise
  const value = Number(text)
  return text && Number.isInteger(value) && value >= 0 ? value : refuse(400)
}

/** Sorts by a date, a number or a text; entries that are equal keep the order of their ids, or pages would overlap. */
export const byField =
  <T>(field: keyof T, id: keyof T, order: string | undefined) =>
  (a: T, b: T) => {
    const way = order === 'asc' ? 1 : -1
    return compare(a[field], b[field]) * way || compare(a[id], b[id])
  }
const compare = (a: unknown, b: unknown) =>
  typeof a === 'number' && typeof b === 'number' ? a - b : String(a ?? '').localeCompare(String(b ?? ''))
