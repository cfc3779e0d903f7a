import { type RefObject, useRef } from 'react'

/** A ref that holds the value of the latest drawing, for callbacks that are made once. */
export function useLiveRef<Value>(value: Value): RefObject<Value> {
  const ref = useRef(value)
  ref.current = value
  return ref
}
