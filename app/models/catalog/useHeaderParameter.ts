import { useEffect } from 'react'

import { type ParameterModel, type ParameterValue, useParameterStore } from './ParameterStore'

/** Name and picture of what is set, fetched where nobody has them yet. For observers. */
export function useHeaderParameter(value: ParameterValue | undefined): ParameterModel | undefined {
  const store = useParameterStore()
  const entry = store.getHeaderParameter(value) ?? (value && store.getParameter(value))
  const isUnknown = !entry
  useEffect(() => {
    if (isUnknown && value?.dbId) void store.fetchHeaderParameter(value)
  }, [isUnknown, value, store])
  return entry
}
