/*
 * Turns a refresh function into a ready-made `RefreshControl` element. A pull raises a flag, waits
 * for the function and lowers the flag again; the flag drives both the control's spinner and the
 * value given to the caller.
 */
import { useCallback, useMemo, useState } from 'react'
import { StyleSheet } from 'react-native'

import { RefreshControl } from '@/platform/RefreshControl'
import { Logger } from '@/services/Logger'
import { useThemedColors } from '@/theme'

/** A pull-to-refresh control for a list, and whether a refresh that it started is running. */
export function useRefresher(refresh: () => unknown, progressViewOffset?: number) {
  const { text, backgroundSelector } = useThemedColors()
  const [refreshing, setRefreshing] = useState(false)

  const onRefresh = useCallback(async () => {
    setRefreshing(true)
    try {
      await refresh()
    } catch (error) {
      Logger.captureException('useRefresher', error)
    } finally {
      // Runs after success and failure alike; without it, a failed refresh would leave the spinner
      // turning.
      setRefreshing(false)
    }
  }, [refresh])

  // The element stays the same until one of its inputs changes, so a `refresh` written inline
  // makes a new one at each render.
  const refreshControl = useMemo(
    () => (
      <RefreshControl
        refreshing={refreshing}
        onRefresh={onRefresh}
        tintColor={text}
        colors={[text]}
        progressBackgroundColor={backgroundSelector}
        progressViewOffset={progressViewOffset}
        style={styles.above}
      />
    ),
    [refreshing, onRefresh, text, backgroundSelector, progressViewOffset],
  )
  return { refreshControl, refreshing }
}

const styles = StyleSheet.create({ above: { zIndex: 1 } })
