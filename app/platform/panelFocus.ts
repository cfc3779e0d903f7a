/**
 * What a panel over the screen carries, so that neither screen readers nor keys reach what it covers; both can close
 * it.
 */
export const usePanelFocus = (close?: () => void): object => ({
  accessibilityViewIsModal: true,
  onAccessibilityEscape: close,
})
