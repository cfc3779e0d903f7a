/*
 * Gives the property steps a common layout: a heading with the cover picture and the step's
 * number, the step's own content in the middle, and a bar of buttons below. The picture comes from
 * the shared model, everything else from the caller. The lower bar is also exported by itself, for
 * screens that need it without the heading.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode, Ref } from 'react'
import { StyleSheet, View } from 'react-native'

import { ContainerSafeBottompHorizontal, ContainerSafeTopHorizontal, IImage, testProp, TText } from '@/components'
import { type TextKey, translate } from '@/i18n/translate'
import { GlobalStyles, Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { useGeometryEditorModel } from './GeometryEditorScreensWrapper'

/**
 * Size of the picture and of its slot alike, so a cover fills the slot exactly, 70 by 70.
 */
export const PLACEHOLDER_HEIGHT = 70

interface Props {
  /**
   * Goes to testProp only; the user sees the title.
   */
  name: string
  /** Number of the step, from 1 to 4. */
  step: number
  /**
   * Translated here. Step 3 with 'geometryEditor.colors' shows "(3/4) " and then the text of that
   * key.
   */
  title: TextKey
  /** Buttons at the lower edge. */
  buttons: ReactNode
  children: ReactNode
  /** The place of the cover picture. */
  thumbnail?: Ref<View>
}

/** One of the last steps before a model is imported. */
export const PropertyStep = observer(function PropertyStep({ name, step, title, buttons, children, thumbnail }: Props) {
  const colors = useThemedColors()
  // Read in an observer, so the picture appears once the model has it. Until then the slot is
  // empty but keeps its size, and the titles don't move.
  const { preview } = useGeometryEditorModel()
  const bar = { backgroundColor: colors.backgroundSelector }
  // The slot must not be collapsable: Android may leave views that only do layout out of the
  // native tree, and the caller's ref would then have nothing to measure.
  return (
    <View {...testProp(name)} style={[GlobalStyles.flex, { backgroundColor: colors.backgroundPaperPanel }]}>
      <ContainerSafeTopHorizontal style={[GlobalStyles.shadow, styles.top, bar]}>
        <View style={[styles.row, styles.heading]}>
          <View ref={thumbnail} collapsable={false} style={styles.thumbnail}>
            {preview && <IImage source={preview} size={PLACEHOLDER_HEIGHT} />}
          </View>
          <View style={styles.titles}>
            <TText category="h3" accessibilityRole="header" color={colors.text}>
              {translate('geometryEditor.properties')}
            </TText>
            <TText category="detail" color={colors.text}>{`(${step}/4) ${translate(title)}`}</TText>
          </View>
        </View>
      </ContainerSafeTopHorizontal>
      <View style={GlobalStyles.flex}>{children}</View>
      <StepButtons>{buttons}</StepButtons>
    </View>
  )
})

export const StepButtons = ({ children }: { children: ReactNode }) => {
  const { backgroundSelector } = useThemedColors()
  return (
    <ContainerSafeBottompHorizontal style={[GlobalStyles.shadow, { backgroundColor: backgroundSelector }]}>
      <View style={styles.row}>{children}</View>
    </ContainerSafeBottompHorizontal>
  )
}

const space = Style.spacing.medium.x8
/**
 * The zIndex lifts the top bar over the content that follows it, which would otherwise cover its
 * shadow. The heading is applied after the row, so its wider gap wins.
 */
const styles = StyleSheet.create({
  top: { zIndex: 1 },
  row: {
    flexDirection: 'row',
    gap: Style.spacing.small.x4,
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    alignSelf: 'center',
    padding: space,
  },
  heading: { alignItems: 'center', gap: space },
  thumbnail: { width: PLACEHOLDER_HEIGHT, height: PLACEHOLDER_HEIGHT, borderRadius: 8, overflow: 'hidden' },
  titles: { ...GlobalStyles.flex, gap: Style.spacing.small.x2 },
})
