import { useEffect, useRef, type KeyboardEvent } from 'react'

const SEEN_MS = 50
const FOCUSABLE = 'a[href], button:not(:disabled), input:not(:disabled), textarea:not(:disabled), [tabindex="0"]'

/**
 * Moves the focus into the panel, keeps it there while the panel is open, and returns it afterwards. Escape closes the
 * panel. Its name for screen readers is its first text or, if it only has buttons, the name of the control that opened
 * it.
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
    // The panel's content may come late, or change to a next step.
    const steps = new MutationObserver(name)
    steps.observe(own, { childList: true, subtree: true, characterData: true })
    return () => steps.disconnect()
  }, [])

  useEffect(() => {
    const before = document.activeElement
    const own = panel.current
    // Without scrolling, as the panel may still be outside of the screen. A field with autoFocus keeps the focus, and so
    // does one to which a quick press on the panel has led.
    const take = () => {
      const now = document.activeElement
      const isTyping = now !== before && now?.matches('input, textarea')
      if (!isTyping && !panel.current?.contains(now)) panel.current?.focus({ preventScroll: true })
    }
    take()
    // A panel that fades in can't take the focus before it is visible.
    const timer = setTimeout(take, SEEN_MS)
    return () => {
      clearTimeout(timer)
      // The press that closed the panel may have given the focus to a field.
      const isLeftOver = document.activeElement === document.body || own?.contains(document.activeElement)
      if (isLeftOver && before instanceof HTMLElement && before.isConnected) before.focus({ preventScroll: true })
    }
  }, [])

  // In the capture phase, as fields keep their keys to themselves.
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

/**
 * The first text of the panel, mostly its title. Texts on buttons, and those hidden from screen readers, don't count.
 */
function firstWords(panel: HTMLElement): string | null {
  const texts = document.createTreeWalker(panel, NodeFilter.SHOW_TEXT)
  while (texts.nextNode()) {
    const { parentElement, data } = texts.currentNode as Text
    const unspoken = parentElement?.closest('button, [role=button], [aria-hidden=true]') ?? null
    // While another panel covers this one, it is hidden as a whole, and keeps its name.
    if (data.trim() && !panel.contains(unspoken)) return data.trim()
  }
  return null
}
