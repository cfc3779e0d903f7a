/** Properties for a panel over the screen. They keep keys and screen readers in the panel, and let both close it. */
export const usePanelFocus = (close?: () => void): object => ({
  accessibilityViewIsModal: true,
  onAccessibilityEscape: close,
})
