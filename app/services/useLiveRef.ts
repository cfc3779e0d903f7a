import { type RefObject, useRef } from 'react'

/** A ref to the latest value, for callbacks that are created once. */
export function useLiveRef<Value>(value: Value): RefObject<Value> {
  const ref = useRef(value)
  ref.current = value
  return ref
}
