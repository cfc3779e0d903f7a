import type { replacedText as phone } from './replacedText'

export const replacedText: typeof phone = {
  ...{ dataSet: { replaced: '' } },
  // A browser answers a touch on selected text with handles, and would place the cursor only at the one after.
  onTouchStart: ({ currentTarget }) => {
    const field: unknown = currentTarget
    if (!(field instanceof HTMLInputElement) || field !== document.activeElement) return
    const { length } = field.value
    if (field.selectionStart === 0 && field.selectionEnd === length) field.setSelectionRange(length, length)
  },
}

/** The field that has got the focus since the last press or key. */
let entered: EventTarget | null = null
let isPressed = false

/*
 * The text is selected with the events themselves. A moment later, as React Native does it here, a letter may have been
 * typed, and the next one would replace it.
 */
if (typeof window !== 'undefined') {
  const begin = (isPress: boolean) => () => {
    isPressed = isPress
    entered = null
  }
  // A finger that scrolls is no press, and a browser reports none.
  window.addEventListener('mousedown', begin(true), true)
  window.addEventListener('keydown', begin(false), true)
  window.addEventListener('focusin', ({ target }) => {
    if (!(target instanceof HTMLInputElement) || target.dataset.replaced === undefined) return
    entered = target
    // During a press, the browser would place the cursor in what is selected.
    if (!isPressed) target.select()
  })
  window.addEventListener(
    'click',
    ({ target }) => {
      isPressed = false
      // What the mouse has marked stays.
      if (target instanceof HTMLInputElement && target === entered && target.selectionStart === target.selectionEnd)
        target.select()
    },
    true,
  )
}
