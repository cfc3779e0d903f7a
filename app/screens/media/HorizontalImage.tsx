/*
 * Draws the picture at the head of a media page, lets it grow to fill the page, and lays product
 * pins over it. A phone on its side gets a plain zoomable viewer; otherwise the picture is stacked
 * with its pins, a waiting cover or error, and a button for the pins. Two shared values drive the
 * motion: the page's scroll offset moves the picture and fades the pins, while the full screen
 * progress blends each size between its resting and full value. Both are read inside animated
 * styles, so a scroll or a pinch moves things without rendering React again.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated, { FadeOut, interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { IImage, ListError, Spinner } from '@/components'
import { PinProducts, type PinProductsProps } from '@/components/pictures/pins/PinProducts'
import { useFilteredFrustumProduct, usePinProducts } from '@/components/pictures/pins/pins'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { MediaModel } from '@/models/feed/MediaModel'
import { isPhoneOnItsSide, isTablet } from '@/navigation/orientation'
import { leftToFingers } from '@/platform/sideScroll'
import { useAwaited } from '@/services/useAwaited'

import { DisplayButton } from './DisplayButton'
import { pictureSizes, type Size } from './pictureSizes'
import { between, useSideways } from './useSideways'
import { useSpread } from './useSpread'
import { ImageViewer } from './viewers/ImageViewer'

/**
 * Scroll offsets between which the pins fade: full opacity up to 90, half at 120, none from 150
 * on.
 */
export const MIN_VALUE_TO_SCROLL_TO_HIDE_PINS = 90
export const MAX_VALUE_TO_SCROLL_TO_HIDE_PINS = 150
const DEFAULT_BOTTOM_BUTTON_PADDING = 15
/** Pulled down this far, the picture would be twice as large. */
const PULL = 450

interface Props extends Pick<PinProductsProps, 'onPinProductDetails' | 'onProductFavorite'> {
  roomWithImage: MediaModel
  /** Size of the page. */
  page: Size
  /**
   * Scroll offset of the page's list. It is negative while the page is pulled down past its top,
   * which enlarges the picture.
   */
  scrollY: SharedValue<number>
  /**
   * 0 while the picture rests in the page, 1 when it fills the page, and in between during the
   * change.
   */
  fullScreenProgressiveValue: SharedValue<number>
  isFetching: boolean
  brandTagFilter: string | null
  /** Absent where the picture can't fill the page. */
  onToggleFullScreen?: () => void
}

/** The picture of a page with pins on its products. It grows with the page's full screen. */
export function HorizontalImage(props: Props) {
  // The choice is between two components, so turning a phone unmounts the one that was shown. The
  // load state, the pin visibility and the selected pin then start afresh when the pinned picture
  // returns.
  const { page, roomWithImage } = props
  return isPhoneOnItsSide(page) ? (
    <View style={page}>
      <ImageViewer uri={roomWithImage.media.safeUrl ?? ''} maxScale={3} />
    </View>
  ) : (
    <PinnedPicture {...props} />
  )
}

/**
 * Pins lie inside the element that carries the picture's animated size, so they move and scroll
 * sideways with it. They are mounted only once the picture has loaded, while the cover or the
 * error lies above both.
 */
const PinnedPicture = observer(function PinnedPicture({
  roomWithImage: { media, cover, allProductsOrdered, resolution },
  page,
  scrollY,
  fullScreenProgressiveValue: progress,
  isFetching,
  brandTagFilter,
  onToggleFullScreen,
  onPinProductDetails,
  onProductFavorite,
}: Props) {
  // At progress 0 the picture has the size `normal` in a window of height `seen`; at progress 1
  // both have the height of `full`.
  const { normal, full, seen } = pictureSizes(page, resolution, isTablet)
  const { partnerBrandIDs } = useCatalogStore()
  // Pins are worked out for the resting size only. `PinProducts` also gets the full size and the
  // progress, so the cells needn't be computed again while the picture grows.
  const pinned = useFilteredFrustumProduct(
    media.frustumCells,
    normal.width,
    normal.height,
    brandTagFilter,
    partnerBrandIDs,
  )
  const hasPins = usePinProducts(pinned, allProductsOrdered).length > 0
  // Only `onLoad` and `onError` end 'coming'. The image is mounted in each of the three states, so
  // a picture that arrives after the wait is overdue can still turn to 'loaded'.
  const [state, setState] = useState<'coming' | 'loaded' | 'failed'>('coming')
  const isLoaded = state === 'loaded'
  // `attempt` is the key of the image: when it changes, React mounts a new image, which loads
  // again.
  const { isOverdue, attempt, retry } = useAwaited(state === 'coming')
  const [pinVisibility, setPinVisibility] = useState(true)
  // The empty string means that no pin is selected. Pressing the selected pin again sets it back
  // to that.
  const [selectedPin, setSelectedPin] = useState('')

  const window = useAnimatedStyle(() => ({ height: between(progress.get(), seen, full.height) }))
  // With `seen` 400 and a resting height of 600, the margin starts at (400 - 600) / 2 = -100,
  // which leaves out 100 at the top and 100 at the bottom. It reaches 0 in full screen, where
  // window and picture are equally high.
  const picture = useAnimatedStyle(() => ({
    width: between(progress.get(), normal.width, full.width),
    height: between(progress.get(), normal.height, full.height),
    // If the picture is higher than its window, its middle shows.
    marginTop: between(progress.get(), (seen - normal.height) / 2, 0),
  }))
  // Scrolled by 100, the picture moves down by 50 and so leaves at half the speed of the page,
  // unscaled. Pulled to -90, it has the scale 1 + 90 / 450 = 1.2.
  const pull = useAnimatedStyle(() => ({
    transform: [{ translateY: scrollY.get() / 2 }, { scale: 1 - Math.min(scrollY.get(), 0) / PULL }],
  }))
  // Opacity alone would leave unseen pins and the button in place for touches, so past the upper
  // limit they are taken out of the layout too. The clamp keeps the opacity at 1 for negative
  // offsets.
  const near = useAnimatedStyle(() => ({
    display: scrollY.get() > MAX_VALUE_TO_SCROLL_TO_HIDE_PINS ? 'none' : 'flex',
    opacity: interpolate(
      scrollY.get(),
      [MIN_VALUE_TO_SCROLL_TO_HIDE_PINS, MAX_VALUE_TO_SCROLL_TO_HIDE_PINS],
      [1, 0],
      'clamp',
    ),
  }))
  const { bottom } = useSafeAreaInsets()
  // An inset of 0 falls back to the default through `||`. With an inset of 34 the padding goes
  // from 15 to 34 as the picture fills the page.
  const aboveEdge = useAnimatedStyle(() => ({
    paddingBottom: between(progress.get(), DEFAULT_BOTTOM_BUTTON_PADDING, bottom || DEFAULT_BOTTOM_BUTTON_PADDING),
  }))
  const isMissing = isOverdue || state === 'failed'
  const sideways = useSideways(page.width, normal.width, full.width, progress)
  // `growth` is how much higher the picture gets in full screen: 300 at rest and 600 in full give
  // 2.
  const spread = useSpread({ progress, growth: full.height / normal.height, onToggle: onToggleFullScreen })

  return (
    <Animated.View style={[styles.window, window]}>
      <GestureDetector gesture={spread} touchAction="manipulation">
        <Animated.ScrollView
          {...sideways}
          horizontal
          bounces={false}
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.content}
          style={pull}
        >
          <Animated.View style={[leftToFingers, picture]}>
            <IImage
              key={attempt}
              testID="mediaPicture"
              source={{ uri: media.safeUrl ?? '' }}
              resizeMode="cover"
              onLoad={() => setState('loaded')}
              onError={() => setState('failed')}
              style={styles.fill}
            />
            {isLoaded && (
              <Animated.View style={[styles.fill, near]}>
                <PinProducts
                  width={normal.width}
                  height={normal.height}
                  fullscreenWidth={full.width}
                  fullscreenHeight={full.height}
                  fullScreenProgressiveValue={progress}
                  frustumProducts={pinned}
                  productsDetails={allProductsOrdered}
                  pinVisibility={pinVisibility}
                  selectedPinDbID={selectedPin}
                  setSelectedPin={pin => setSelectedPin(pin === selectedPin ? '' : pin)}
                  onPinProductDetails={onPinProductDetails}
                  onProductFavorite={onProductFavorite}
                  imageLoading={isFetching}
                />
              </Animated.View>
            )}
          </Animated.View>
        </Animated.ScrollView>
      </GestureDetector>
      {isMissing && (
        <ListError
          retry={() => {
            // After a failure this starts the waiting anew, as `useAwaited` counts only while the
            // state is 'coming', and it takes the error away. After an overdue wait the state is
            // 'coming' already, and `retry` does the work alone.
            setState('coming')
            retry()
          }}
          style={StyleSheet.absoluteFill}
        />
      )}
      {state === 'coming' && !isOverdue && (
        <Animated.View exiting={FadeOut} style={styles.awaited}>
          {/* Shows the same part of the picture as its tile in the feed, from which it comes. */}
          <IImage source={{ uri: cover ?? '' }} resizeMode="cover" style={styles.fill} />
          <Spinner size="large" color="grey" />
        </Animated.View>
      )}
      <View style={styles.corner}>
        <Animated.View style={[near, aboveEdge]}>
          {!isFetching && hasPins && !isMissing && (
            <DisplayButton
              pinVisibility={pinVisibility}
              selectedPin={selectedPin}
              onPress={() => {
                // The selection is dropped with each switch, so pins that are shown again don't
                // come back with one of them open.
                setPinVisibility(!pinVisibility)
                setSelectedPin('')
              }}
            />
          )}
        </Animated.View>
      </View>
    </Animated.View>
  )
})

/**
 * `awaited` lets touches through to the picture below it. `corner` covers the whole window but
 * takes no touches itself, so only the button in it does.
 */
const styles = StyleSheet.create({
  window: { backgroundColor: 'black' },
  content: { minWidth: '100%', justifyContent: 'center', backgroundColor: 'black' },
  fill: { ...StyleSheet.absoluteFill },
  awaited: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  corner: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'flex-end',
    alignItems: 'flex-start',
    paddingLeft: 15,
    pointerEvents: 'box-none',
  },
})
