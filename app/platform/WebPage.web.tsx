import { useEffect, useImperativeHandle, useRef } from 'react'

import type { WebPageProps } from './WebPage'
import { links } from './links'

const bridge = 'window.ReactNativeWebView = { postMessage: text => parent.postMessage({ text }, location.origin) };'
const NOTHING = 'about:blank'

/**
 * A frame. Pages on the app's own origin take scripts directly; pages of another one load a small script
 * of theirs that reports address, loading and history, asks before it leaves, and runs what this origin hands it.
 */
export function WebPage({ address, before = '', onMessage, onState, onLoadEnd, onError, onHttpError, onContentProcessDidTerminate, mayOpen, ref }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  const { origin } = new URL(address)
  const own = origin === location.origin
  useImperativeHandle(ref, () => {
    const run = (script: string) => {
      const page = frame.current?.contentWindow
      if (!own) return page?.postMessage({ run: script }, origin)
      try {
        (page as unknown as { eval(code: string): void } | null)?.eval(script)
      } catch (error) {
        // A script that fails is the page's affair, as on a phone.
        (page as unknown as typeof window).reportError(error)
      }
    }
    return {
      run,
      reload: () => { if (frame.current) frame.current.src = address },
      goBack: () => run('goBack()'),
      focus: () => frame.current?.contentWindow?.focus(),
      stop: () => { if (own) frame.current?.contentWindow?.stop() },
      clearMemory: () => {},
    }
  })
  useEffect(() => {
    const hear = ({ source, data, origin: from }: MessageEvent) => {
      if (!source || source !== frame.current?.contentWindow || from !== origin) return
      const tell = (message: object) => frame.current?.contentWindow?.postMessage(message, origin)
      if (data.begins && before) tell({ run: before })
      if (typeof data.leaves === 'string' && (mayOpen?.(data.leaves) ?? true)) tell({ go: data.leaves })
      if (typeof data.text === 'string') onMessage?.(data.text, from)
      if (typeof data.open === 'string' && (mayOpen?.(data.open) ?? true)) void links.open(data.open)
      if (data.state) onState?.(data.state)
    }
    window.addEventListener('message', hear)
    return () => window.removeEventListener('message', hear)
  }, [origin, before, onMessage, onState, mayOpen])

  const loaded = () => {
    const page = own ? frame.current?.contentWindow : undefined
    // A browser leaves an empty frame where a page was taken away.
    if (page?.location.href === NOTHING) return onContentProcessDidTerminate?.(address)
    const [visit] = page?.performance.getEntriesByType('navigation') ?? []
    const statusCode = visit && 'responseStatus' in visit ? Number(visit.responseStatus) : 0
    if (statusCode >= 400) onHttpError?.({ url: address, statusCode })
    onLoadEnd?.()
  }
  return (
    <iframe
      ref={frame}
      title="page"
      src={address}
      data-before={own ? bridge + before : undefined}
      allow="fullscreen; accelerometer; gyroscope; clipboard-write"
      onLoad={loaded}
      onError={() => onError?.({ url: address, description: 'The page could not be loaded' })}
      style={{ flex: 1, border: 0, width: '100%', height: '100%' }}
    />
  )
}
