import type { push as phone, PushMessage } from './push'

const TOKEN = 'push-token'
type Listener = (message: PushMessage) => void

let gateway = ''
let source: EventSource | undefined
let background: ((message: PushMessage) => Promise<void>) | undefined
const inFront = new Set<Listener>()
const opened = new Set<Listener>()
/** What has waited for this browser comes as soon as it is connected, perhaps before anybody can show it. */
const early: PushMessage[] = []

// If a message is tapped while no page is open, the app starts with the message behind the "#" of its address.
const launching = /^#push=(.+)$/.exec(location.hash)?.[1]
if (launching) history.replaceState(history.state, '', location.pathname + location.search)

/** The gateway sends messages as events to the token of this browser. */
export const push: typeof phone = {
  connect: address => {
    gateway = address
  },
  isAvailable: async () => gateway !== '',
  hasPermission: async () => 'Notification' in window && Notification.permission === 'granted',
  // Without a press, Safari answers that it is refused, even if the user has allowed it before.
  requestPermission: async () =>
    (await push.hasPermission()) ||
    ('Notification' in window && (await Notification.requestPermission()) === 'granted'),
  async token() {
    const token = localStorage.getItem(TOKEN) ?? crypto.randomUUID()
    localStorage.setItem(TOKEN, token)
    listen(token)
    return token
  },
  systemToken: async () => null,
  onToken: () => () => {},
  onMessage(listener) {
    early.splice(0).forEach(listener)
    return follow(inFront, listener)
  },
  onOpened: listener => follow(opened, listener),
  launchingMessage: async () => (launching ? JSON.parse(decodeURIComponent(launching)) : undefined),
  onBackgroundMessage: handler => {
    background = handler
  },
  subscribe: topic => ask(topic, 'PUT'),
  unsubscribe: topic => ask(topic, 'DELETE'),
}

function follow(listeners: Set<Listener>, listener: Listener) {
  listeners.add(listener)
  return () => {
    listeners.delete(listener)
  }
}

function listen(token: string) {
  if (source || !gateway) return
  source = new EventSource(`${gateway}/messages/${token}`)
  source.onmessage = ({ data }) => {
    const message: PushMessage = JSON.parse(data)
    if (document.visibilityState === 'visible') {
      if (!inFront.size) early.push(message)
      inFront.forEach(listener => listener(message))
      return
    }
    void background?.(message)
    const { title = '', body } = message.notification ?? {}
    const shown = new Notification(title, { body })
    shown.onclick = () => {
      window.focus()
      shown.close()
      opened.forEach(listener => listener(message))
    }
  }
}

async function ask(topic: string, method: 'PUT' | 'DELETE') {
  const response = await fetch(`${gateway}/topics/${encodeURIComponent(topic)}/${await push.token()}`, { method })
  if (!response.ok) throw new Error(`The push gateway answered ${response.status}`)
}
