// A browser would keep what is in view where it is when rows arrive above it: a list that loads at its end would run on
// to the very last page by itself. On a phone the rows push the rest away.
const rules = document.createElement('style')
rules.textContent = '* { overflow-anchor: none }'
document.head.append(rules)

/** Scroll bars, fields and the ground of the page follow the app, not the browser. */
export function showAppearance(_mode: string, isDark: boolean, ground: string): void {
  const { style } = document.documentElement
  style.colorScheme = isDark ? 'dark' : 'light'
  style.backgroundColor = ground
}
