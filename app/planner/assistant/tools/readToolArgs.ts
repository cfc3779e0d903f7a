import type { z } from 'zod'

/** The arguments of a call for its card; undefined when they can't be read or aren't complete yet. */
export function readToolArgs<Schema extends z.ZodType>(schema: Schema, text: string): z.output<Schema> | undefined {
  try {
    return schema.safeParse(JSON.parse(text)).data
  } catch {
    return undefined
  }
}
