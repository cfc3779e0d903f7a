import type { KeyboardEvent } from 'react'

export const onKeys = (handle: (key: string) => boolean): object => ({
  onKeyDown: (event: KeyboardEvent) => {
    if (event.altKey || event.ctrlKey || event.metaKey || !handle(event.key)) return
    // The key would also scroll the page, or press what lies around the view.
    event.preventDefault()
    event.stopPropagation()
  },
})

export const pressedBySpace = (press?: () => void): object =>
  onKeys(key => {
    if (key !== ' ' || !press) return false
    press()
    return true
  })
