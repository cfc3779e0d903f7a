/*
 * Reads the compiled ray code from beside this module, synchronously.
 */
import { readFileSync } from 'node:fs'

export const raysCode = (): BufferSource => readFileSync(new URL('rays.wasm', import.meta.url))
