import { currentRVLLanguage } from '@/i18n/language'
import { GPRDCookie } from '@/services/analytics/GPRDCookie'
import { loadTrackingChoice } from '@/services/analytics/trackingChoice'
import { settings } from '@/services/settings'

/** Writes a value into a script as a text, never as code. */
const literal = (value: unknown) =>
  JSON.stringify(value).replace(/[<\u2028\u2029]/g, char => `\\u${char.charCodeAt(0).toString(16).padStart(4, '0')}`)

/** Runs a script only on the community's own site, as the view may show another one by now. */
export const onCommunity = (script: string): string =>
  `if (location.origin === ${literal(new URL(settings.tavioURL).origin)}) { ${script} }`

/** A script that passes a message to the page. `message` is JSON, as the community's pages send it. */
export const postScript = (message: string): string => `window.postMessage(${literal(JSON.parse(message))}, origin)`

export const scrollToTopScript =
  "document.querySelector('.contents-feed-scroller')?.scrollTo({ top: 0, left: 0, behavior: 'smooth' })"

/** Registers this device for the community's push messages, which its page does. */
export function pushTokenScript(token: string, login: string | null): string {
  const data = {
    tokenVoip: token,
    os: 'android',
    tokenPush: token,
    topic: 'com.zentor.rovelle',
    appId: 'USATAVIO_AP',
    tenant: settings.tenant,
    login,
    env: 1,
  }
  const message = literal({ action: 'pushToken', data })
  // The page may have given way to another since it was ready. That one gets the token when it is ready itself.
  return `window.require?.(['ZT/PlatformAPI/PlatformAPI'], api => api.publish('wap.mobile.tavio', ${message}))`
}

/**
 * A script that runs before the page's own ones. It lets the page talk to the app through `RovelleApp` and its window's
 * messages, and sets the cookies with the language and the tracking choice, which may be left from an earlier visit.
 */
export async function loadStartScript(): Promise<string> {
  const { name, value, expires } = new GPRDCookie().getGDPRCookie((await loadTrackingChoice()) === 'accepted')
  return onCommunity(`
const tell = message => window.ReactNativeWebView?.postMessage(JSON.stringify(message))
window.RovelleApp = { onReady: () => tell({ event: 'READY' }) }
addEventListener('message', ({ data, origin: from }) => { if (from === origin && data?.event) tell(data) })
for (const cookie of document.cookie.split('; ')) {
  const gone = encodeURIComponent(cookie.split('=')[0]) + '=; expires=Thu, 01-Jan-1970 00:00:01 GMT; domain='
  for (let host = location.hostname.split('.'); host.length; host = host.slice(1)) {
    document.cookie = gone + host.join('.') + '; path=/'
    for (let path = location.pathname.split('/'); path.length; path = path.slice(0, -1))
      document.cookie = gone + host.join('.') + '; path=' + path.join('/')
  }
}
document.cookie = ${literal(`${name}=${value}; expires=${expires}; path=/`)}
document.cookie = ${literal(`taviolang=${currentRVLLanguage()}`)} + '; expires=' + new Date(Date.now() + 365 * 864e5).toUTCString() + '; path=/'
`)
}
