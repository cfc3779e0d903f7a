/*
 * Wraps a media's thumbnail in a pressable 16:9 card that hands the whole media back to its caller
 * when pressed.
 */
import type { ReactNode } from 'react'
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native'

import { PressableCard, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectMedia } from '@/models/projects/ProjectMedia'
import { ProjectImage } from '@/screens/projects/ProjectImage'
import { GlobalStyles, Style, useThemedColors } from '@/theme'

interface ProjectMediaItemProps {
  media: ProjectMedia
  /**
   * Serves only the test ID; the drawn cover passes -1, which keeps it apart from the cards of the
   * list.
   */
  index: number
  onPress: (media: ProjectMedia) => void
  controls?: ReactNode
  style?: StyleProp<ViewStyle>
}

/** A picture that can be a project's cover. */
export function ProjectMediaItem({ media, index, onPress, controls, style }: ProjectMediaItemProps) {
  const colors = useThemedColors()
  // Without a date, the filter below leaves the label as the title alone, with no trailing comma.
  const date = media.displayCreationDate
  return (
    <PressableCard
      {...testProp(
        `projectCard${index}`,
        [translate('project.parameters.edit.coverImage'), date].filter(Boolean).join(', '),
      )}
      onPress={() => onPress(media)}
      controls={controls}
      style={[styles.card, style]}
    >
      <ProjectImage uri={media.thumbnail} resizeMode="contain" colors={colors} style={GlobalStyles.full} />
    </PressableCard>
  )
}

/**
 * The caller's style comes after this one and can replace the full width; a card 320 wide is then
 * 180 high.
 */
const styles = StyleSheet.create({
  card: { width: '100%', aspectRatio: 16 / 9, borderRadius: Style.borderRadius.x2, overflow: 'hidden' },
})
