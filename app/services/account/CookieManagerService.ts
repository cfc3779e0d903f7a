import { cookies } from '@/platform/cookies'

/** The cookies that the app's requests and its web pages share. */
export class CookieManagerService {
  clearAll = cookies.clearAll
  removeSessionCookies = cookies.removeSessionCookies
  flush = cookies.flush
}
