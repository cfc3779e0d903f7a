import type { z } from 'zod'

/** What the model asked of a tool, for its card. Absent when it isn't readable, or not yet complete. */
export function readToolArgs<Schema extends z.ZodType>(schema: Schema, text: string): z.output<Schema> | undefined {
  try {
    return schema.safeParse(JSON.parse(text)).data
  } catch {
    return undefined
  }
}
