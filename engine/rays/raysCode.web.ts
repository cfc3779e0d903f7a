import code from './rays.wasm'

/** A page has no files: it carries the code along. */
export const raysCode = (): BufferSource => code
