import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

/** SHA-256 digest of a text in lower-case hexadecimal. */
export const hashSha256 = (text: string): string => bytesToHex(sha256(utf8ToBytes(text)))
