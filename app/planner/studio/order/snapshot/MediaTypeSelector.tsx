/*
 * Takes a snapshot of the framed view, then offers to share or save it, or to order a photograph
 * instead. A spinner shows until useSnapshot delivers an address; SnapshotPreview then loads the
 * picture and starts the animation through onLoad. One shared progress value drives both the
 * shrinking picture and the fading in of the cards. The cards stay inert until the animation has
 * ended, and the picture comes to rest in an empty slot kept free above them.
 */
import type { NavigationProp } from '@react-navigation/core'
import { useEffect, useState } from 'react'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { interpolate, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { Icon, NimoButton, PPressable, Spinner, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { handleError } from '@/services/api/handleError'
import { useIsConnected } from '@/services/reachability'
import { useThemedColors } from '@/theme'

import { PLACEHOLDER_HEIGHT, SnapshotPreview } from './SnapshotPreview'
import { useSnapshot } from './useSnapshot'
import { useSnapshotActions } from './useSnapshotActions'
import { frameRatio } from '../../session/renderModes'
import { QualityCard } from '../choices/QualityCard'
import { formatOf, type OrderRoutes, useOrder } from '../orderRoutes'

/** Drawn as a picture, as few fonts have this character. */
const ARROW = ' ⧁'

/** Offers to keep the planner's own view as a picture, or to order a photograph of it. */
export function MediaTypeSelector({ navigation }: { navigation: NavigationProp<OrderRoutes> }) {
  const colors = useThemedColors()
  const { backToPlanner } = usePlannerServices()
  const order = useOrder()
  // A 360° view has no format, so index 0 stands in for the snapshot's size and the preview's
  // ratio.
  const format = formatOf(order) ?? 0
  // The preview uses the same fail as the request, so a picture that arrives but cannot be
  // displayed also ends with a message leading back to the planner.
  const { address, fail } = useSnapshot(format)
  const { save, share } = useSnapshotActions(address)
  // Below a width of 500 the cards stand one under the other, where flex: 1 would share out the
  // height instead of the width; hence the separate card style.
  const isNarrow = useWindowDimensions().width < 500
  const card = isNarrow ? styles.wideCard : styles.card

  const isConnected = useIsConnected()
  // Also runs while later screens of the order cover this one.
  useEffect(() => {
    // The strict comparison matters: a state that is not known yet must not close the order. In
    // generate, such a state counts as offline and brings up the message.
    if (isConnected === false) backToPlanner()
  }, [isConnected, backToPlanner])
  const generate = () => {
    if (isConnected) navigation.navigate('renderQualitySelector')
    else handleError({ title: translate('errors.offline.title'), message: translate('errors.offline.desc') })
  }

  // Measured by onLayout, so it is undefined on the first render. The preview waits for it, as it
  // could not tell where to shrink to. The content view starts at the top of the scrolled area, so
  // the slot's distance within it also holds for the preview, which is placed in that area.
  const [slotTop, setSlotTop] = useState<number>()
  // Kept apart from progress because a shared value causes no render when it changes, while the
  // inert props need one to be taken away.
  const [isReady, setReady] = useState(false)
  const progress = useSharedValue(0)
  // Runs once the image has loaded; started earlier, the fade would play with nothing to see. If
  // the image never loads, progress stays at 0 and the cards remain hidden.
  const begin = () =>
    progress.set(
      withTiming(200, { duration: 450 }, () => {
        'worklet'
        // The callback of withTiming runs on the UI thread, where React state cannot be set, so
        // the call is handed over to the JavaScript thread.
        scheduleOnRN(setReady, true)
      }),
    )
  // The cards appear in the last tenth of the progress, when the picture has almost reached its
  // slot: opacity is 0 up to 180, 0.5 at 190 and 1 at 200.
  const appearing = useAnimatedStyle(() => ({ opacity: interpolate(progress.get(), [180, 200], [0, 1], 'clamp') }))

  return (
    <ScrollView style={{ backgroundColor: colors.backgroundPaperPanel }} contentContainerStyle={styles.screen}>
      {!address && <Spinner size="large" style={StyleSheet.absoluteFill} />}
      <Animated.View {...testProp('mediaTypeScreen')} {...(!isReady && COMING)} style={[styles.content, appearing]}>
        <View onLayout={({ nativeEvent }) => setSlotTop(nativeEvent.layout.y)} style={styles.slot} />
        <View style={[styles.cards, isNarrow && styles.stacked]}>
          <QualityCard
            title={translate('studio.choices.screenshot')}
            bigTitle
            description={translate('studio.choices.screenshotDesc')}
            bottomElem={
              <View style={styles.buttons}>
                <NimoButton
                  {...testProp('shareScreenshotBT')}
                  title={translate('studio.choices.sharePhoto')}
                  variant="text"
                  colors={colors}
                  onPress={share}
                />
                <NimoButton
                  {...testProp('saveScreenshotBT')}
                  title={translate('studio.choices.save')}
                  colors={colors}
                  onPress={save}
                />
              </View>
            }
            style={card}
          />
          <QualityCard
            testID="renderHQCardBT"
            title={translate('studio.choices.renderHQ')}
            bigTitle
            description={translate('studio.choices.renderHQDesc')}
            onPress={generate}
            bottomElem={
              <View style={styles.buttons}>
                <NimoButton
                  {...testProp('generateBT')}
                  title={translate('studio.choices.generate')}
                  colors={colors}
                  onPress={generate}
                />
              </View>
            }
            style={card}
          />
        </View>
        <PPressable
          {...testProp('differenceBT')}
          onPress={() => navigation.navigate('mediaTypeComparator')}
          style={styles.difference}
        >
          <TText color={colors.description} textAlign="center" style={styles.link}>
            {translate('studio.choices.difference').replace(ARROW, '')}
          </TText>
          <Icon name="chevronRight" size={16} color={colors.description} />
        </PPressable>
        <NimoButton
          {...testProp('cancelBT')}
          title={translate('common.cancel')}
          variant="text"
          colors={colors}
          onPress={backToPlanner}
        />
      </Animated.View>
      {address !== undefined && slotTop !== undefined && (
        <SnapshotPreview
          address={address}
          ratio={frameRatio(order.renderMode, format)}
          slotTop={slotTop}
          progress={progress}
          onLoad={begin}
          onError={() => fail('The picture cannot be shown')}
        />
      )}
    </ScrollView>
  )
}

/** Until it can be seen, neither touches nor keys reach it. */
const COMING = { inert: true, 'aria-hidden': true, pointerEvents: 'none' } as const
/**
 * The slot must keep PLACEHOLDER_HEIGHT, since the picture shrinks to exactly that height; at 16:9
 * a height of 70 makes it about 124 wide. The content's flexGrow centres it when the window is
 * higher than the content, and the screen scrolls when it is not.
 */
const styles = StyleSheet.create({
  screen: { flexGrow: 1 },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 10 },
  slot: { height: PLACEHOLDER_HEIGHT, aspectRatio: 16 / 9, pointerEvents: 'none' },
  cards: { flexDirection: 'row', justifyContent: 'center', gap: 16, width: '100%' },
  stacked: { flexDirection: 'column', maxWidth: 350 },
  card: { flex: 1, height: 180, maxWidth: 350 },
  wideCard: { height: 140 },
  buttons: { flexDirection: 'row', gap: 8, marginTop: 8 },
  difference: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  link: { flexShrink: 1, fontFamily: 'Inter', fontSize: 13, textDecorationLine: 'underline' },
})
