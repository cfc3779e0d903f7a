import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

import { settings } from '../settings'

/** Tells the web service that the app itself is asking. Changes at midnight UTC. */
export function appUseHeader(): Record<string, string> {
  const day = new Date().toISOString().slice(0, 10).replaceAll('-', '')
  return { 'X-ROVELLE-APP-USE': bytesToHex(md5(utf8ToBytes(settings.appUseText + day))) }
}
