import { useEffect, useRef, type KeyboardEvent } from 'react'

const SEEN_MS = 50
const FOCUSABLE = 'a[href], button:not(:disabled), input:not(:disabled), textarea:not(:disabled), [tabindex="0"]'

/**
 * The focus moves into the panel, stays there while it is open and then goes back to where it was. Escape closes. The
 * panel is called by its first words or, with nothing but buttons, like the control that has opened it.
 */
export const usePanelFocus = (close?: () => void): object => {
  const panel = useRef<HTMLElement>(null)

  useEffect(() => {
    const own = panel.current
    if (!own || own.ariaLabel) return
    const opener = own.contains(document.activeElement) ? null : document.activeElement
    const name = () => {
      const words = firstWords(own) ?? opener?.ariaLabel ?? null
      if (words !== own.ariaLabel) own.ariaLabel = words
    }
    name()
    // What the panel shows may come later, or be followed by a next step.
    const steps = new MutationObserver(name)
    steps.observe(own, { childList: true, subtree: true, characterData: true })
    return () => steps.disconnect()
  }, [])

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

  // On its way to a field: fields keep their keys to themselves.
  const onKeyDownCapture = (event: KeyboardEvent<HTMLElement>) => {
    const isInner = event.target instanceof Element && event.target.closest('[aria-modal=true]') !== panel.current
    if (isInner || event.nativeEvent.isComposing) return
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

  return { ref: panel, role: 'dialog', 'aria-modal': true, tabIndex: -1, onKeyDownCapture }
}

/** Its title mostly. What stands on a button, or is only to be seen, doesn't say what the panel is about. */
function firstWords(panel: HTMLElement): string | null {
  const texts = document.createTreeWalker(panel, NodeFilter.SHOW_TEXT)
  while (texts.nextNode()) {
    const { parentElement, data } = texts.currentNode as Text
    if (data.trim() && !parentElement?.closest('button, [role=button], [aria-hidden=true]')) return data.trim()
  }
  return null
}
