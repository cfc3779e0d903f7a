/*
 * Lets the user pick the quality of an ordered picture and passes it on to the backplate step. The
 * render mode from the order context decides what is offered: one card for 'aerian' or '360',
 * otherwise three cards for video or photo. The chosen quality lives in local state; tapping one
 * of three cards sets it, and Continue hands it to the next route. A lone card is chosen from the
 * start, so tapping it goes straight on.
 */
import type { NavigationProp } from '@react-navigation/core'
import { useState } from 'react'
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native'

import { NimoButton, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { RenderQuality } from '@/services/planner/records'
import { useThemedColors } from '@/theme'

import { formatOf, type MediaOrder, type OrderRoutes, useOrder } from '../orderRoutes'
import { OrderRecap } from './OrderRecap'
import { OrderStep } from './OrderStep'
import { PhotoOrVideoQualityCard } from './PhotoOrVideoQualityCard'
import { trackChoice } from './trackChoice'

/**
 * The cards appear in this order from left to right. The literal types from "as const" let each
 * key be stored and passed on as a RenderQuality.
 */
const PHOTO_QUALITIES = ['sdRenders', 'fhdRenders', 'uhdRenders'] as const
const VIDEO_QUALITIES = ['video720p', 'video1080p', 'video4K'] as const
/** Kinds of pictures that come in only one quality. */
const onlyQuality: Partial<Record<MediaOrder['renderMode'], RenderQuality>> = {
  aerian: 'cutViewsRender',
  360: 'panoramicImages',
}

export function RenderQualitySelector({ navigation }: { navigation: NavigationProp<OrderRoutes> }) {
  const colors = useThemedColors()
  const order = useOrder()
  const { renderMode } = order
  // For 'aerian' this starts as 'cutViewsRender', so Continue is enabled at once. For 'video' it
  // starts undefined, and Continue stays disabled until a card is tapped.
  const [quality, setQuality] = useState(onlyQuality[renderMode])
  const window = useWindowDimensions()
  // Cards take 40% of the window's height, up to 200: a height of 400 gives 160, and from 500
  // upwards it stays at 200.
  const height = Math.min(200, 0.4 * window.height)

  // Serves both Continue and the lone card. The check also narrows the type, as the next route
  // requires a quality. Choosing 'video4K' for a video is tracked as 'quality_video4K'.
  const goOn = () => {
    if (!quality) return
    navigation.navigate('renderBackplateSelector', { quality })
    trackChoice(renderMode, `quality_${quality}`)
  }
  const only = { onPress: goOn, style: [styles.only, { height }] }
  return (
    <OrderStep
      buttons={
        <>
          <NimoButton
            {...testProp('backBT')}
            title={translate('common.back')}
            variant="text"
            colors={colors}
            onPress={() => navigation.goBack()}
          />
          <NimoButton
            {...testProp('continueBT')}
            title={translate('common.continue')}
            disabled={!quality}
            colors={colors}
            onPress={goOn}
            style={styles.continue}
          />
        </>
      }
    >
      {renderMode !== 'aerian' && (
        <TText accessibilityRole="header" color={colors.text} style={styles.title}>
          {translate(renderMode === 'video' ? 'studio.choices.titleVideo' : 'studio.choices.title')}
        </TText>
      )}
      <OrderRecap order={order} />
      <ScrollView
        horizontal
        bounces={false}
        showsHorizontalScrollIndicator={false}
        style={styles.row}
        contentContainerStyle={styles.cards}
      >
        {renderMode === 'aerian' ? (
          <PhotoOrVideoQualityCard
            quality="cutViewsRender"
            description={translate('studio.choices.cutViewDesc')}
            {...only}
          />
        ) : renderMode === '360' ? (
          <PhotoOrVideoQualityCard
            quality="panoramicImages"
            description={translate('studio.choices.panoramicDesc')}
            {...only}
          />
        ) : (
          (renderMode === 'video' ? VIDEO_QUALITIES : PHOTO_QUALITIES).map(key => (
            <PhotoOrVideoQualityCard
              key={key}
              quality={key}
              aspectRatioIndex={formatOf(order)}
              isSelected={key === quality}
              onPress={() => setQuality(key)}
              style={[styles.one, { height, minWidth: Math.min(180, window.width / 4) }]}
            />
          ))
        )}
      </ScrollView>
    </OrderStep>
  )
}

/**
 * At a window width of 360, three cards of the least width 90, two gaps of 16 and 16 of padding at
 * each end take 334.
 */
const styles = StyleSheet.create({
  title: { fontFamily: 'Inter', fontSize: 16, fontWeight: '500' },
  row: { flexGrow: 0, maxWidth: '100%' },
  cards: { gap: 16, paddingHorizontal: 16 },
  // With this padding, all three cards fit into the width of a phone.
  one: { paddingHorizontal: 6 },
  only: { minWidth: 300 },
  continue: { minWidth: 150 },
})
