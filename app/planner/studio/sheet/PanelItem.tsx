/*
 * Draws a picture with its title as a card to press. The optional buttons go to `PressableCard` as
 * `controls` instead of among its children, in a layer that lets touches between them through.
 * Selection shows as a border and is also reported by `aria-pressed`.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { moodPictures } from '@/assets/images'
import { IImage, type IImageProps, PressableCard } from '@/components'
import { Text } from '@/components/legacy'
import { MainColor } from '@/theme'

import { ITEM_WIDTH } from './sizes'

interface PanelItemProps {
  /**
   * Both the visible text and the accessibility label of the card.
   */
  title: string
  /**
   * Without a source the default mood picture is drawn.
   */
  src?: IImageProps['source']
  isSelected?: boolean
  onPress: () => void
  /** Buttons over the picture. */
  options?: ReactNode
  testID?: string
}

/** A picture to choose in one of the studio's panels. */
export const PanelItem = ({
  title,
  src = moodPictures.default,
  isSelected = false,
  onPress,
  options,
  testID,
}: PanelItemProps) => (
  <PressableCard
    testID={testID}
    accessibilityLabel={title}
    aria-pressed={isSelected}
    onPress={onPress}
    controls={options && <View style={[styles.picture, styles.options]}>{options}</View>}
    style={styles.item}
  >
    <IImage source={src} resizeMode="cover" style={[styles.picture, isSelected && styles.selected]} />
    <Text category="p1" style={styles.title}>
      {title}
    </Text>
  </PressableCard>
)

/**
 * The layer of the buttons reuses `picture` and so keeps its size: at a width of 160, both would
 * be 90 high.
 */
const styles = StyleSheet.create({
  item: { alignSelf: 'center', alignItems: 'center', marginBottom: 10 },
  picture: { width: ITEM_WIDTH, aspectRatio: 16 / 9, borderRadius: 3 },
  selected: { borderWidth: 2, borderColor: MainColor },
  options: { position: 'absolute', top: 0, pointerEvents: 'box-none' },
  title: { marginTop: 5, fontSize: 11.66, textAlign: 'center' },
})
