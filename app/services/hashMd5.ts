import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

/** MD5 digest of a text in lower-case hexadecimal, where a service requires it. It is not secure. */
export const hashMd5 = (text: string): string => bytesToHex(md5(utf8ToBytes(text)))
