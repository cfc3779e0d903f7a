import { useEffect, useImperativeHandle, useRef, useState } from 'react'

import type { WebPageProps } from './WebPage'
import { links, takeDroppedFiles } from './links.web'

const bridge = 'window.ReactNativeWebView = { postMessage: text => parent.postMessage({ text }, origin) };'
const NOTHING = 'about:blank'
/** A page of ours reports within this time (ms) after it has loaded. */
const FIRST_WORD_MS = 300

/**
 * Shows a page in a frame. Pages on the app's own origin take scripts directly. Pages of another origin load a small
 * script that reports address, loading and history, asks before it leaves, and runs what the app sends it.
 */
export function WebPage({
  address,
  content,
  before = '',
  onMessage,
  onState,
  onLoadEnd,
  onError,
  onHttpError,
  onContentProcessDidTerminate,
  mayOpen,
  ref,
}: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  const [attempt, setAttempt] = useState(0)
  const { origin } = content === undefined ? new URL(address) : location
  const own = origin === location.origin
  /** How many pages were loaded here, and how many of them have reported. */
  const visits = useRef({ loaded: 0, begun: 0 }).current
  useImperativeHandle(ref, () => {
    const run = (script: string) => {
      const page = frame.current?.contentWindow
      if (!own) return page?.postMessage({ run: script }, origin)
      try {
        ;(page as unknown as { eval(code: string): void } | null)?.eval(script)
      } catch (error) {
        // An error in the script belongs to the page, as on a phone.
        ;(page as unknown as typeof window).reportError(error)
      }
    }
    return {
      run,
      reload: () => {
        // A frame that goes to another address adds a step to the browser's history, which Back would then take. So a
        // new frame is made.
        if (!own) setAttempt(last => last + 1)
        else if (frame.current) frame.current.src = address
      },
      goBack: () => run('goBack()'),
      focus: () => {
        // A covered page is no place for the focus, and neither is one whose window was left.
        if (!document.hasFocus() || frame.current?.closest('[inert]') || isInUse(document.activeElement)) return
        frame.current?.contentWindow?.focus()
      },
      stop: () => {
        if (own) frame.current?.contentWindow?.stop()
      },
      clearMemory: () => {},
    }
  })
  useEffect(() => {
    const hear = ({ source, data, origin: from }: MessageEvent) => {
      if (!source || source !== frame.current?.contentWindow || from !== origin) return
      const tell = (message: object) => frame.current?.contentWindow?.postMessage(message, origin)
      if (data.begins) visits.begun++
      if (data.begins && before) tell({ run: before })
      if (typeof data.leaves === 'string' && (mayOpen?.(data.leaves) ?? true)) tell({ go: data.leaves })
      if (typeof data.text === 'string') onMessage?.(data.text, from)
      if (typeof data.open === 'string' && (mayOpen?.(data.open) ?? true)) void links.open(data.open)
      if (data.state) onState?.(data.state)
    }
    window.addEventListener('message', hear)
    return () => window.removeEventListener('message', hear)
  }, [origin, before, onMessage, onState, mayOpen, visits])

  /**
   * If a page can't be loaded, the browser shows its own message and tells nobody. So a page of ours that doesn't
   * report counts as failed.
   */
  const expectFirstWord = () => {
    const visit = ++visits.loaded
    setTimeout(() => {
      if (visits.begun >= visit) return
      visits.begun = visit
      onError?.({ url: address, description: 'The page could not be loaded' })
    }, FIRST_WORD_MS)
  }

  const loaded = () => {
    const page = own ? frame.current?.contentWindow : undefined
    // When a browser has removed a page, it leaves an empty frame.
    if (page?.location.href === NOTHING) return onContentProcessDidTerminate?.(address)
    if (page) takeDroppedFiles(page)
    const [visit] = page?.performance.getEntriesByType('navigation') ?? []
    const statusCode = visit && 'responseStatus' in visit ? Number(visit.responseStatus) : 0
    if (statusCode >= 400) onHttpError?.({ url: address, statusCode })
    if (!own) expectFirstWord()
    onLoadEnd?.()
  }
  return (
    <iframe
      key={attempt}
      ref={frame}
      title="page"
      {...(content === undefined ? { src: address } : { srcDoc: `<script>${bridge + before}</script>${content}` })}
      data-before={own ? bridge + before : undefined}
      allow="fullscreen; accelerometer; gyroscope; clipboard-write"
      onLoad={loaded}
      onError={() => onError?.({ url: address, description: 'The page could not be loaded' })}
      style={{ flex: 1, border: 0, width: '100%', height: '100%' }}
    />
  )
}

/**
 * Whether the keys were used last. A browser may mark a control as used by keys only if they brought the focus there, not
 * if it was pressed before.
 */
let isByKeys = false
if (typeof window !== 'undefined') {
  window.addEventListener('keydown', () => void (isByKeys = true), true)
  window.addEventListener('pointerdown', () => void (isByKeys = false), true)
}

/** Whether a control is in use, by keys or in a panel over the page: then the page doesn't take the focus. */
const isInUse = (control: Element | null): boolean =>
  control !== null &&
  control !== document.body &&
  (isByKeys || control.matches(':focus-visible') || control.closest('[aria-modal="true"]') !== null)
