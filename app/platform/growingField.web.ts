/*
 * Has the browser itself fit the field to its text, through CSS.
 */
import type { growingField as phone } from './growingField'

export const growingField = { fieldSizing: 'content' } as typeof phone
