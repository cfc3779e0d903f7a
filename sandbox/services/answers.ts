import type { HonoRequest } from 'hono'
import { HTTPException } from 'hono/http-exception'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { z } from 'zod'

/** Ends the request with this status, and a body where the app reads one. */
export function refuse(status: ContentfulStatusCode, body?: object): never {
  throw new HTTPException(status, { res: body ? Response.json(body, { status }) : new Response(null, { status }) })
}

/** The entry that was asked for; without one the answer is 404, or what the app expects instead. */
export const found = <T>(entry: T | undefined, status: ContentfulStatusCode = 404, body?: object): T =>
  entry ?? refuse(status, body)

/** The body of a request, if it is what it has to be: a broken record is refused before it gets among the others. */
export const bodyOf = async <Body>(request: HonoRequest, schema: z.ZodType<Body>): Promise<Body> =>
  checked(schema, await request.json<unknown>().catch(() => undefined))

export const formOf = (request: HonoRequest): Promise<FormData> =>
  request.formData().catch(() => refuse(400, { message: 'The request holds no form' }))

/** A JSON text that came as part of a form. */
export function partOf<Part>(form: FormData, name: string, schema: z.ZodType<Part>): Part {
  const text = form.get(name)
  try {
    return checked(schema, typeof text === 'string' ? (JSON.parse(text) as unknown) : undefined)
  } catch (error) {
    throw error instanceof SyntaxError ? refuse(400, { message: `${name} is no JSON` }) : error
  }
}

/** What was asked for of a value; or a sentence that says what is wrong with it. */
export function checked<Value>(schema: z.ZodType<Value>, value: unknown): Value {
  const { success, data, error } = schema.safeParse(value)
  return success ? data : refuse(400, { message: z.prettifyError(error) })
}

/** What users write. Nobody else has to load a whole book with a list. */
export const Name = z.string().max(500)
export const Text = z.string().max(20_000)

/** One record that can't be told, as services took some before they looked closely, costs nobody the rest of a list. */
export const told = <Stored, Told>(records: readonly Stored[], tell: (record: Stored) => Told): Told[] =>
  records.flatMap(record => {
    try {
      return [tell(record)]
    } catch (error) {
      console.warn('A damaged record was left out of a list:', error)
      return []
    }
  })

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
