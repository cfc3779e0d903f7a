import type { HonoRequest } from 'hono'
import { HTTPException } from 'hono/http-exception'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { z } from 'zod'

/** Ends the request with this status; some errors have a body that the app reads. */
export function refuse(status: ContentfulStatusCode, body?: object): never {
  throw new HTTPException(status, { res: body ? Response.json(body, { status }) : new Response(null, { status }) })
}

/** Returns the entry, or ends the request with 404 (or the status that the app expects instead) if there is none. */
export const found = <T>(entry: T | undefined, status: ContentfulStatusCode = 404, body?: object): T =>
  entry ?? refuse(status, body)

/** Reads and checks the body of a request, so that no broken record is stored. */
export async function bodyOf<Body>(request: HonoRequest, schema: z.ZodType<Body>): Promise<Body> {
  return checked(schema, parsed(await request.text()))
}

/** In characters. A plan with pictures below its levels is the longest. */
export const longestJSON = 32 * 2 ** 20
/** The most values in a JSON text: everybody waits while more are read. The largest plan has half as many. */
const mostValues = 1_000_000

/** Reads a JSON text that somebody sent. */
export function parsed<Value>(text: string): Value {
  if (text.length > longestJSON || (hasMore(text, [',', '[', '{'], mostValues) && hasTooManyValues(text))) refuse(413)
  try {
    return JSON.parse(text) as Value
  } catch {
    return refuse(400, { message: 'The request is no JSON' })
  }
}

/** Counts more slowly than `hasMore`, but leaves out what only stands in a text. */
function hasTooManyValues(json: string): boolean {
  let count = 0
  let isInText = false
  for (let at = 0; at < json.length; at++) {
    const mark = json[at]
    if (mark === '"') isInText = !isInText
    else if (isInText && mark === '\\') at++
    else if (!isInText && (mark === ',' || mark === '[' || mark === '{') && ++count > mostValues) return true
  }
  return false
}

function hasMore(content: string | Buffer, marks: string[], most: number): boolean {
  let count = 0
  for (const mark of marks)
    for (let at = content.indexOf(mark); at >= 0; at = content.indexOf(mark, at + 1)) if (++count > most) return true
  return false
}

/** A picture or film with its record has a few. Thousands would keep everybody waiting. */
const mostParts = 20

/** Reads a form with files. */
export async function formOf(request: HonoRequest): Promise<FormData> {
  const type = request.header('content-type') ?? ''
  const bytes = Buffer.from(await request.arrayBuffer())
  if (!type.startsWith('multipart/form-data') || hasMore(bytes, ['form-data;'], mostParts)) refuse(400)
  const form = new Response(bytes, { headers: { 'content-type': type } }).formData()
  // The types of React Native, which hold here too, know less of a form.
  return form.catch(() =>
    refuse(400, { message: 'The request holds no form' }),
  ) as Promise<unknown> as Promise<FormData>
}

/** A JSON text that came as part of a form. */
export function partOf<Part>(form: FormData, name: string, schema: z.ZodType<Part>): Part {
  const text = form.get(name)
  return checked(schema, typeof text === 'string' ? parsed(text) : undefined)
}

/**
 * Returns the value if it fits the schema; otherwise the request is refused with a sentence that says what is wrong.
 */
export function checked<Value>(schema: z.ZodType<Value>, value: unknown): Value {
  if (isDeeper(value, deepest)) refuse(400, { message: 'The request is nested too deeply' })
  const { success, data, error } = schema.safeParse(value)
  return success ? data : refuse(400, { message: z.prettifyError(error) })
}

/**
 * A record that is nested thousands of times can be written, but not always read again: it would keep the services from
 * starting.
 */
const deepest = 50
const isDeeper = (value: unknown, levels: number): boolean =>
  typeof value === 'object' &&
  value !== null &&
  (levels === 0 || Object.values(value).some(inner => isDeeper(inner, levels - 1)))

/** Texts of users are limited, since they are loaded by everybody who gets them in a list. */
export const Name = z.string().max(500)
export const Text = z.string().max(20_000)

/**
 * Turns records into what the app reads, and leaves out those that fail: earlier versions stored some without checking
 * them, and one of them must not cost the whole list.
 */
export const told = <Stored, Told>(records: readonly Stored[], tell: (record: Stored) => Told): Told[] =>
  records.flatMap(record => {
    try {
      return [tell(record)]
    } catch (error) {
      console.warn('A damaged record was left out of a list:', error)
      return []
    }
  })

/** Reads a whole number from a query or path, and refuses the request if it is something else. */
export function wholeNumber(text: string | undefined, otherwise?: number): number {
  if ((text === undefined || text === '') && otherwise !== undefined) return otherwise
  const value = Number(text)
  return text && Number.isInteger(value) && value >= 0 ? value : refuse(400)
}

/**
 * Compares entries by a date, a number or a text. Equal ones are ordered by their ids, because otherwise pages could
 * overlap.
 */
export const byField =
  <T>(field: keyof T, id: keyof T, order: string | undefined) =>
  (a: T, b: T) => {
    const way = order === 'asc' ? 1 : -1
    return compare(a[field], b[field]) * way || compare(a[id], b[id])
  }
const compare = (a: unknown, b: unknown) =>
  typeof a === 'number' && typeof b === 'number' ? a - b : String(a ?? '').localeCompare(String(b ?? ''))
