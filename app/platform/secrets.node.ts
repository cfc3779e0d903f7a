/*
 * Keeps the values in memory only, so they end with the process.
 */
import type { secrets as phone } from './secrets'

const values = new Map<string, string>()

export const secrets: typeof phone = {
  get: async name => values.get(name) ?? null,
  set: async (name, value) => void values.set(name, value),
  remove: async name => void values.delete(name),
}
