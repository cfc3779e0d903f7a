import { useState } from 'react'

const kept = new WeakMap<object, unknown>()

/**
 * State of a card that lives as long as its subject: cards go when the panel hides, and the user comes back to what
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
