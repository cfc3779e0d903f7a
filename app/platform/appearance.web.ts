// A browser would keep what is in view where it is when rows arrive above it: a list that loads at its end would run on
// to the very last page by itself. On a phone the rows push the rest away.
const rules = document.createElement('style')
rules.textContent = '* { overflow-anchor: none }'
document.head.append(rules)

/** Scroll bars, fields and the ground of the page follow the app, not the browser. */
export function showAppearance(mode: 'light' | 'dark' | 'system', isDark: boolean, ground: string): void {
  keepForStart(mode)
  const { style } = document.documentElement
  style.colorScheme = isDark ? 'dark' : 'light'
  style.backgroundColor = ground
}

/** Read by index.html, which shows something before the app runs. */
function keepForStart(mode: 'light' | 'dark' | 'system') {
  try {
    if (mode === 'system') localStorage.removeItem('appearance')
    else localStorage.setItem('appearance', mode)
  } catch {
    // A browser that keeps nothing begins as its system looks.
  }
}
