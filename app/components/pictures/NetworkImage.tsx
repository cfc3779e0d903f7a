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
  /** Shown over the picture while it loads. */
  placeholder?: ReactNode
  /** Shown in place of a picture that is missing. */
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
  // The state belongs to one source: list cells are used again for other pictures.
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

/** The loading look ends after a while, though the picture may still come. */
function Coming({ fallback, children }: { fallback: ReactNode; children: ReactNode }) {
  const [place, isSeen] = useIsSeen()
  const { isOverdue } = useAwaited(isSeen)
  return (
    <View ref={place} style={StyleSheet.absoluteFill}>
      {isOverdue ? fallback : children}
    </View>
  )
}

// Touches pass through the placeholder. When it goes in the middle of a press, a browser would otherwise drop the
// click.
const styles = StyleSheet.create({ coming: { pointerEvents: 'none' } })
