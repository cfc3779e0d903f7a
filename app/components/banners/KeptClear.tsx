import { NavigationContext } from '@react-navigation/core'
import { use, useLayoutEffect, useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import type { Box } from './bannerPlace'

interface Kept {
  view: View
  isInFront: () => boolean
}
const kept = new Set<Kept>()
const listeners = new Set<() => void>()
let changedAt = -Infinity
const changed = () => {
  changedAt = performance.now()
  listeners.forEach(listener => listener())
}

/**
 * Keeps banners away from the view that holds this, which users read or press just then, while its screen is in front.
 */
export function KeptClear() {
  const ref = useRef<View>(null)
  const navigation = use(NavigationContext)
  useLayoutEffect(() => {
    const view = ref.current
    if (!view) return
    const entry = { view, isInFront: () => navigation?.isFocused() ?? true }
    kept.add(entry)
    changed()
    return () => {
      kept.delete(entry)
      changed()
    }
  }, [navigation])
  return <View ref={ref} style={styles.whole} />
}

export function onKeptClear(listener: () => void): () => void {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

/** The time (ms) since such a view last came or went. */
export const sinceKeptClear = (): number => performance.now() - changedAt

export const keptBoxes = (): Promise<Box[]> =>
  Promise.all([...kept].filter(({ isInFront }) => isInFront()).map(({ view }) => boxOf(view)))

const boxOf = (view: View) =>
  new Promise<Box>(resolve => view.measureInWindow((x, y, width, height) => resolve({ x, y, width, height })))

const styles = StyleSheet.create({ whole: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } })
