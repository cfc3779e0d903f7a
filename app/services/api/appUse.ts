import { hashMd5 } from '../hashMd5'
import { settings } from '../settings'

/** Tells the web service that the app itself is asking. Changes at midnight UTC. */
export function appUseHeader(): Record<string, string> {
  const day = new Date().toISOString().slice(0, 10).replaceAll('-', '')
  return { 'X-ROVELLE-APP-USE': hashMd5(settings.appUseText + day) }
}
