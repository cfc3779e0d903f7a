import { useSyncExternalStore } from 'react'

// Switches off the browser's scroll anchoring. It keeps what is in view in place when rows arrive above it, so that a
// list that loads at its end would run on to the last page by itself.
const rules = document.createElement('style')
rules.textContent = '* { overflow-anchor: none }'
document.head.append(rules)

// A browser doesn't report a change that somebody has already read from the same query. So one is read, and one reports.
const [read, reporting] = [1, 2].map(() => matchMedia('(prefers-color-scheme: dark)'))
const isDarkNow = () => read.matches
function onChange(changed: () => void) {
  reporting.addEventListener('change', changed)
  return () => reporting.removeEventListener('change', changed)
}
export const useSystemIsDark = (): boolean => useSyncExternalStore(onChange, isDarkNow)

/** Scroll bars, fields and the ground of the page follow the app, not the browser. */
export function showAppearance(mode: 'light' | 'dark' | 'system', isDark: boolean, ground: string): void {
  keepForStart(mode)
  const { style } = document.documentElement
  style.colorScheme = isDark ? 'dark' : 'light'
  style.backgroundColor = ground
}

/** Kept for index.html, which shows something before the app runs. */
function keepForStart(mode: 'light' | 'dark' | 'system') {
  try {
    if (mode === 'system') localStorage.removeItem('appearance')
    else localStorage.setItem('appearance', mode)
  } catch {
    // A browser that stores nothing starts with the appearance of its system.
  }
}
