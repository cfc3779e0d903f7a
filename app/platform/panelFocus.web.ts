import { useEffect, useRef, type KeyboardEvent } from 'react'

const SEEN_MS = 50
const FOCUSABLE = 'a[href], button:not(:disabled), input:not(:disabled), textarea:not(:disabled), [tabindex="0"]'

/** The focus moves into the panel, stays there while it is open and then goes back to where it was. Escape closes. */
export const usePanelFocus = (close?: () => void): object => {
  const panel = useRef<HTMLElement>(null)

  useEffect(() => {
    const before = document.activeElement
    const own = panel.current
    // A field with autoFocus has it already. The panel may still stand outside the screen: nothing may scroll to it.
    const take = () => {
      if (!panel.current?.contains(document.activeElement)) panel.current?.focus({ preventScroll: true })
    }
    take()
    // A panel that fades in can't be given it before it is seen.
    const timer = setTimeout(take, SEEN_MS)
    return () => {
      clearTimeout(timer)
      // A choice in the panel may have led on to a field.
      const isLeftOver = document.activeElement === document.body || own?.contains(document.activeElement)
      if (isLeftOver && before instanceof HTMLElement && before.isConnected) before.focus({ preventScroll: true })
    }
  }, [])

  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key === 'Escape' && close) {
      event.stopPropagation()
      close()
    }
    if (event.key !== 'Tab' || !panel.current) return
    const stops = [...panel.current.querySelectorAll<HTMLElement>(FOCUSABLE)].filter(
      stop => stop.offsetParent && !stop.closest('[inert]'),
    )
    const [last, next] = event.shiftKey ? [stops[0], stops.at(-1)] : [stops.at(-1), stops[0]]
    const isAtEnd = document.activeElement === last || (event.shiftKey && document.activeElement === panel.current)
    if (!isAtEnd && stops.length) return
    event.preventDefault()
    next?.focus()
  }

  return { ref: panel, role: 'dialog', 'aria-modal': true, tabIndex: -1, onKeyDown }
}
