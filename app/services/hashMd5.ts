import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

/** Digest of a text in lower-case hexadecimal, for those who ask for this kind. It keeps no secret. */
export const hashMd5 = (text: string): string => bytesToHex(md5(utf8ToBytes(text)))
