import { hashMd5 } from '../hashMd5'
import { settings } from '../settings'
import { servedTime } from './servedTime'

/** A header that proves to the web service that the request comes from the app. It changes at midnight UTC. */
export function appUseHeader(): Record<string, string> {
  const day = new Date(servedTime()).toISOString().slice(0, 10).replaceAll('-', '')
  return { 'X-ROVELLE-APP-USE': hashMd5(settings.appUseText + day) }
}
