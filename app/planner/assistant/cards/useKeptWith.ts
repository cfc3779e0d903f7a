import { useState } from 'react'

const kept = new WeakMap<object, unknown>()

/**
 * State that belongs to `subject`, not to the card: when the panel hides the cards go, and users who return find what
 * they had answered.
 */
export function useKeptWith<Value>(subject: object | undefined, initial: Value): [Value, (value: Value) => void] {
  const [value, setValue] = useState(() => (subject && kept.has(subject) ? (kept.get(subject) as Value) : initial))
  const keep = (next: Value) => {
    if (subject) kept.set(subject, next)
    setValue(next)
  }
  return [value, keep]
}
