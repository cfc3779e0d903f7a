/*
 * Shows one row with the label, icon and name of the order's format, and for a video its length as
 * well.
 */
import { StyleSheet, View } from 'react-native'

import { ClockIcon, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { MainColor, useThemedColors } from '@/theme'

import { AspectRatiosTrads } from '../../session/renderModes'
import type { MediaOrder } from '../orderRoutes'
import { FormatIcon } from './FormatIcon'

/** The format that the user has framed, and how long their film is. */
export function OrderRecap({ order }: { order: MediaOrder }) {
  const { text } = useThemedColors()
  // A 360 order gets no row. The return stands after the hook, so the hooks run in the same order
  // for each mode.
  if (order.renderMode === '360') return null
  const isVideo = order.renderMode === 'video'
  // The duration is in milliseconds and is rounded up to whole seconds: 12400 shows as 13s. The
  // clock is a function called with its style, not a component.
  return (
    <View style={styles.row}>
      <TText color={text} style={styles.text}>
        {`${translate(isVideo ? 'studio.choices.videoRecapText' : 'studio.choices.format')} : `}
      </TText>
      <FormatIcon format={order.aspectRatioIndex} />
      <TText color={text} style={styles.text}>
        {AspectRatiosTrads[order.aspectRatioIndex]}
      </TText>
      {isVideo && (
        <>
          {ClockIcon(styles.clock)}
          <TText color={text} style={styles.text}>{`${Math.ceil(order.videoDuration / 1000)}s`}</TText>
        </>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { fontFamily: 'Inter', fontSize: 14, fontWeight: '500' },
  clock: { width: 16, height: 16, marginLeft: 5, tintColor: MainColor },
})
