/**
 * False without a focused element, and for editable elements other than these two.
 */
export const isWriting = (): boolean => document.activeElement?.matches('input, textarea') ?? false
