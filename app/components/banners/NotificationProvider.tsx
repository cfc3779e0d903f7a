import { createContext, type ReactNode, use, useCallback, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { whenIdle } from '@/platform/idle'

import type { BannerMessage } from './MessageHelper'
import { NotificationMessage } from './NotificationMessage'

type Notif = (message?: BannerMessage | null) => void
const NotifContext = createContext<Notif>(() => {})

/** Shows a banner. Banners wait for each other and come in the order asked. */
export const useNotif = (): Notif => use(NotifContext)

export function NotificationProvider({ children }: { children: ReactNode }) {
  const queue = useRef<BannerMessage[]>([])
  const taken = useRef(0)
  // The number makes each banner a fresh one, even when two say the same.
  const [current, setCurrent] = useState<{ number: number; message: BannerMessage }>()
  const busy = useRef(false)

  const next = useCallback(() => {
    const message = queue.current.shift()
    busy.current = message !== undefined
    setCurrent(message && { number: ++taken.current, message })
  }, [])
  const notif = useCallback<Notif>(
    message => {
      if (!message) return
      whenIdle(() => {
        // Six windows placed in a row aren't told six times: of those waiting that say the same, the last one counts.
        const same = queue.current.findIndex(other => saySame(other, message))
        queue.current.splice(same < 0 ? queue.current.length : same, 1, message)
        if (!busy.current) next()
      })
    },
    [next],
  )

  return (
    <NotifContext value={notif}>
      {children}
      {current && (
        <View style={styles.host}>
          <NotificationMessage key={current.number} {...current.message} onDestroy={next} />
        </View>
      )}
    </NotifContext>
  )
}

const saySame = (a: BannerMessage, b: BannerMessage) =>
  a.title === b.title && a.message === b.message && a.status === b.status

const styles = StyleSheet.create({
  // Touches beside and below the banner belong to the screen.
  host: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1000, pointerEvents: 'box-none' },
})
