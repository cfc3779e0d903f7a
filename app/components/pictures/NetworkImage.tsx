import type { ImageProps } from 'expo-image'
import { memo, useEffect, useMemo, useState, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { useAwaited } from '@/services/useAwaited'

import { IImage, type IImageProps } from './IImage'
import { useIsSeen } from './useEndless'

export interface NetworkImageProps extends Omit<IImageProps, 'placeholder' | 'source'> {
  uri?: string | null
  cache?: ImageProps['cachePolicy']
  headers?: Record<string, string>
  /** Stands over the picture while it loads. */
  placeholder?: ReactNode
  /** Stands in for the picture when there is none. */
  fallback?: ReactNode
}

/** A remote picture on a grey ground. */
export const NetworkImage = memo(function NetworkImage({
  uri,
  cache,
  headers,
  priority,
  resizeMode = 'cover',
  placeholder,
  fallback,
  backgroundColor = 'rgba(122, 122, 122, 1)',
  onLoadStart,
  onLoad,
  onLoadEnd,
  onError,
  style,
  ...image
}: NetworkImageProps) {
  // The image view loads anew for a new record, so a redraw of the owner must not make one.
  const source = useMemo(() => (uri ? { uri, headers } : null), [uri, headers])
  // What is known of another picture says nothing of this one: list cells are used again.
  const [settled, settle] = useState<{ source: typeof source; as: 'loaded' | 'failed' }>()
  const state = settled?.source === source ? settled?.as : 'pending'

  useEffect(() => {
    if (source) onLoadStart?.()
    // eslint-disable-next-line react-hooks/exhaustive-deps -- a new handler is no new load
  }, [source])

  const pending = placeholder === undefined ? fallback : <Coming fallback={fallback}>{placeholder}</Coming>
  const over = !source || state === 'failed' ? fallback : state === 'pending' ? pending : null
  return (
    <IImage
      source={source}
      cachePolicy={cache}
      priority={priority}
      resizeMode={resizeMode}
      backgroundColor={backgroundColor}
      onLoad={event => {
        onLoad?.(event)
        onLoadEnd?.()
        settle({ source, as: 'loaded' })
      }}
      onError={event => {
        onError?.(event)
        settle({ source, as: 'failed' })
      }}
      {...image}
      style={[style, source && state === 'pending' && styles.coming]}
    >
      {over ?? null}
    </IImage>
  )
})

/** A picture that stays away for long isn't waited for any more; it may still come. */
function Coming({ fallback, children }: { fallback: ReactNode; children: ReactNode }) {
  const [place, isSeen] = useIsSeen()
  const { isOverdue } = useAwaited(isSeen)
  return (
    <View ref={place} style={StyleSheet.absoluteFill}>
      {isOverdue ? fallback : children}
    </View>
  )
}

// A browser drops the click on a button when what was touched in it goes, as the placeholder does.
const styles = StyleSheet.create({ coming: { pointerEvents: 'none' } })
