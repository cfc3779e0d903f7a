import type { replacedText as phone } from './replacedText'

export const replacedText: typeof phone = {
  selectTextOnFocus: true,
  // A browser answers a touch on selected text with handles, and would place the cursor only at the one after.
  onTouchStart: ({ currentTarget }) => {
    const field: unknown = currentTarget
    if (!(field instanceof HTMLInputElement) || field !== document.activeElement) return
    const { length } = field.value
    if (field.selectionStart === 0 && field.selectionEnd === length) field.setSelectionRange(length, length)
  },
}
