/** Scroll bars, fields and the ground of the page follow the app, not the browser. */
export function showAppearance(isDark: boolean, ground: string): void {
  const { style } = document.documentElement
  style.colorScheme = isDark ? 'dark' : 'light'
  style.backgroundColor = ground
}
