import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

// Not Node.js's own: the developers' page furnishes rooms in a browser.
export const digest = (text: string) => bytesToHex(sha256(utf8ToBytes(text)))

/** The same text always gives the same id. Whoever furnishes rooms asks for each a hundred times. */
export function uuidOf(text: string): string {
  const id = ids.get(text) ?? digest(text).replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12}).*$/, '$1-$2-4$3-a$4-$5')
  ids.set(text, id)
  return id
}
const ids = new Map<string, string>()
