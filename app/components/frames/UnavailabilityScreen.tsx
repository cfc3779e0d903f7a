/*
 * Two notices with a picture above a title and a text: one for a whole screen, about the service
 * or the network, and one for a part of a screen, about the network only. Both take their
 * background from `useGround` and their words through `Message`. The full one can add a button
 * under the words.
 */
import { useState, type ReactNode } from 'react'
import { Pressable, StyleSheet, View, type StyleProp, type ViewProps, type ViewStyle } from 'react-native'
import Animated, { ZoomIn, ZoomOut } from 'react-native-reanimated'

import { images } from '@/assets/images'
import { Text } from '@/components/legacy/Text'
import { IImage } from '@/components/pictures/IImage'
import { TText } from '@/components/texts/TText'
import { translate } from '@/i18n/translate'
import {
  BackgroundPaperPanelDark,
  BackgroundPaperPanelLight,
  MainColor,
  PrimaryDarkerColor,
  Style,
  TABLET_MAX_WIDTH,
  useIsDark,
  WhiteColor,
} from '@/theme'

interface UnavailabilityScreenProps extends ViewProps {
  /** What can't be reached: the service, or the network. */
  screen?: 'unavailable' | 'noInternet'
  /**
   * Without it there is no button at all: `NetworkError` leaves it out this way when it gets no
   * `close`.
   */
  action?: () => void
  actionText?: string
  /**
   * While true, the button takes no presses, is drawn at half opacity and is announced as busy.
   */
  isLoading?: boolean
}

/** Covers its parent. It also stands outside the navigation container, so it takes its colours by the theme mode. */
export function UnavailabilityScreen({
  screen = 'unavailable',
  action,
  actionText = translate('discoverScreen.retry'),
  isLoading,
  style,
  ...view
}: UnavailabilityScreenProps) {
  const ground = useGround()
  // Chooses picture and words, and also the motion: only the service notice zooms in and out, the
  // offline one appears and goes at once.
  const isService = screen === 'unavailable'
  return (
    <Animated.View
      {...view}
      entering={isService ? ZoomIn : undefined}
      exiting={isService ? ZoomOut : undefined}
      style={[styles.cover, ground, style]}
    >
      <View style={styles.upperHalf}>
        <IImage source={(isService ? images.unavailableErrorRVL : images.noNetworkErrorRVL).src} size={PICTURE} />
      </View>
      <View style={[styles.below, ground]}>
        <Message
          title={translate(isService ? 'errors.unavailability.title' : 'errors.noNetwork.title')}
          text={translate(isService ? 'errors.unavailability.desc' : 'errors.noNetwork.desc')}
        >
          {action && (
            <View style={styles.buttonRow}>
              <Pressable
                accessibilityRole="button"
                aria-busy={isLoading}
                disabled={isLoading}
                onPress={action}
                style={({ pressed }) => [styles.button, pressed && styles.pressed, isLoading && styles.busy]}
              >
                <TText category="desc" color={WhiteColor} style={styles.buttonText}>
                  {actionText}
                </TText>
              </Pressable>
            </View>
          )}
        </Message>
      </View>
    </Animated.View>
  )
}

/** The offline notice for a part of a screen. */
export function UnavailabilityComponent({ style }: { style?: StyleProp<ViewStyle> }) {
  const ground = useGround()
  // The picture takes 65% of the measured width. Until the first layout the width counts as 300,
  // which gives 195; a part 400 wide then gets 260.
  const [width, setWidth] = useState(PICTURE)
  return (
    <Animated.View
      onLayout={event => setWidth(event.nativeEvent.layout.width)}
      style={[styles.cover, styles.clip, ground, style]}
    >
      <View style={styles.centred}>
        <IImage source={images.noNetworkErrorRVL.src} size={0.65 * width} />
      </View>
      <View style={[styles.below, ground]}>
        <Message title={translate('errors.noNetwork.title')} text={translate('errors.noNetwork.desc')} />
      </View>
    </Animated.View>
  )
}

/**
 * Calls a hook, so it must itself be called unconditionally at the top of a component.
 */
const useGround = () => ({ backgroundColor: useIsDark() ? BackgroundPaperPanelDark : BackgroundPaperPanelLight })

/**
 * The title is cut to one line with an ellipsis, while the text may wrap. Children, here the
 * button row, follow below the text.
 */
const Message = ({ title, text, children }: { title: string; text: string; children?: ReactNode }) => (
  <View style={styles.message}>
    <Text category="h4" numberOfLines={1} ellipsizeMode="tail" style={styles.title}>
      {title}
    </Text>
    <Text category="label" style={styles.text}>
      {text}
    </Text>
    {children}
  </View>
)

/**
 * The side of the picture on the full screen, and the width that the smaller notice assumes before
 * it is measured. The components above may use it because they read it only when they render.
 */
const PICTURE = 300
/**
 * `upperHalf` and `below` share the height equally, so the picture stands on the middle line and
 * the words hang from it. In the smaller notice `centred` has no `flex`: the picture takes the
 * height it needs and `below` gets the rest. `clip` cuts off what doesn't fit.
 */
const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, flex: 1 },
  clip: { overflow: 'hidden' },
  centred: { alignItems: 'center' },
  upperHalf: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  below: { flex: 1, alignItems: 'center', justifyContent: 'flex-start' },
  message: { alignItems: 'center', maxWidth: TABLET_MAX_WIDTH, marginTop: 16, paddingHorizontal: 16, gap: 16 },
  title: { fontSize: 16, lineHeight: 25, textAlign: 'center' },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  buttonRow: { flexDirection: 'row', margin: 16 },
  button: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: MainColor,
    borderRadius: Style.borderRadius.x1,
    paddingHorizontal: Style.spacing.medium.x8,
    paddingVertical: Style.spacing.small.x6,
  },
  pressed: { backgroundColor: PrimaryDarkerColor },
  busy: { opacity: 0.5 },
  buttonText: { fontWeight: '500' },
})
