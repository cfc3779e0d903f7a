import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

// Doesn't use Node.js's own hashes, since the developers' page furnishes rooms in a browser.
export const digest = (text: string) => bytesToHex(sha256(utf8ToBytes(text)))

/**
 * Makes an id from a text: the same text always gives the same id. Ids are remembered, as furnishing a room asks for
 * each of them a hundred times.
 */
export function uuidOf(text: string): string {
  const id = ids.get(text) ?? digest(text).replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12}).*$/, '$1-$2-4$3-a$4-$5')
  ids.set(text, id)
  return id
}
const ids = new Map<string, string>()
