import { useEffect, useImperativeHandle, useRef } from 'react'

import type { WebPageProps } from './WebPage'
import { links } from './links'

const bridge = 'window.ReactNativeWebView = { postMessage: text => parent.postMessage({ text }, location.origin) };'

/**
 * A frame. Pages on the app's own origin take scripts directly; pages of another one load a small script
 * of theirs that reports address, loading and history, asks before it leaves, and runs what this origin hands it.
 */
export function WebPage({ address, before = '', onMessage, onState, onError, mayOpen, ref }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  const { origin } = new URL(address)
  const own = origin === location.origin
  useImperativeHandle(ref, () => {
    const run = (script: string) => {
      const page = frame.current?.contentWindow
      if (own) (page as unknown as { eval(code: string): void } | null)?.eval(script)
      else page?.postMessage({ run: script }, origin)
    }
    return {
      run,
      reload: () => { if (frame.current) frame.current.src = address },
      goBack: () => run('goBack()'),
    }
  })
  useEffect(() => {
    const hear = ({ source, data, origin: from }: MessageEvent) => {
      if (!source || source !== frame.current?.contentWindow || from !== origin) return
      const tell = (message: object) => frame.current?.contentWindow?.postMessage(message, origin)
      if (data.begins && before) tell({ run: before })
      if (typeof data.leaves === 'string' && (mayOpen?.(data.leaves) ?? true)) tell({ go: data.leaves })
      if (typeof data.text === 'string') onMessage?.(data.text)
      if (typeof data.open === 'string' && (mayOpen?.(data.open) ?? true)) void links.open(data.open)
      if (data.state) onState?.(data.state)
    }
    window.addEventListener('message', hear)
    return () => window.removeEventListener('message', hear)
  }, [origin, before, onMessage, onState, mayOpen])
  return (
    <iframe
      ref={frame}
      title="page"
      src={address}
      data-before={own ? bridge + before : undefined}
      allow="fullscreen; accelerometer; gyroscope; clipboard-write"
      onError={() => onError?.('The page could not be loaded')}
      style={{ flex: 1, border: 0, width: '100%', height: '100%' }}
    />
  )
}
