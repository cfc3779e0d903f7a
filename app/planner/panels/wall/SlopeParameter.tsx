/*
 * Draws the section for a wall's slope: an add button while it is off, and two measures, a drawing
 * and buttons for reset and delete once it is on. The slope object that is passed in holds the
 * state; the buttons call its methods, and the observer wrapper redraws the section when what it
 * reads changes.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { NimoIconButton, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, useThemedColors } from '@/theme'

import { EditSection } from '../EditSection'
import { SvgSlopedWall } from './SvgSlopedWall'
import type { SlopeEditing } from './WallEditing'
import { NumericParameter } from '../controls/NumericParameter'

interface SlopeParameterProps {
  /**
   * Belongs to the panel's WallEditing, which reads it again when it builds its result, so a
   * change made here needs no callback.
   */
  slope: SlopeEditing
  /**
   * Passed on to the two fields. The reset values follow the unit that the slope itself was
   * constructed with.
   */
  isMetric: boolean
}

/** Makes a wall lean into the room, as under a roof. */
export const SlopeParameter = observer(function SlopeParameter({ slope, isMetric }: SlopeParameterProps) {
  const colors = useThemedColors()
  // The const assertion keeps the variant a literal type instead of widening it to string.
  const button = { variant: 'text', colors } as const
  // Delete goes through setActive(false), which also resets both measures: for metric users a
  // slope added again starts at 100 and 100, whatever was typed before. The reset method can be
  // passed bare because SlopeEditing binds its methods.
  return (
    <EditSection
      title={translate('planner.slope.title')}
      buttons={
        slope.isActive ? (
          <>
            <NimoIconButton
              {...button}
              {...testProp('resetSlopeBT', translate('common.reset'))}
              icon="reset"
              disabled={slope.isReset}
              onPress={slope.reset}
            />
            <NimoIconButton
              {...button}
              {...testProp('deleteSlopeBT', translate('planner.delBay'))}
              icon="delete"
              color="danger"
              onPress={() => slope.setActive(false)}
            />
          </>
        ) : (
          <NimoIconButton
            {...button}
            {...testProp('addSlopeBT', translate('planner.slope.title'))}
            icon="add"
            onPress={() => slope.setActive(true)}
          />
        )
      }
    >
      {slope.isActive && (
        <>
          <NumericParameter parameter={slope.height} isMetric={isMetric} />
          <NumericParameter parameter={slope.depth} isMetric={isMetric} />
          <View style={[styles.help, { backgroundColor: colors.backgroundSelector }]}>
            <TText category="h3" color={colors.text} textAlign="center">
              {translate('planner.slope.action')}
            </TText>
            <SvgSlopedWall />
            <TText category="detail" color={colors.text} textAlign="center">
              {[translate('planner.slope.a'), translate('planner.slope.b'), translate('planner.slope.c')].join(', ')}
            </TText>
            <TText category="desc" color={colors.text} style={styles.text}>
              {translate('planner.slope.subtitle')}
            </TText>
          </View>
        </>
      )}
    </EditSection>
  )
})

const styles = StyleSheet.create({
  help: {
    alignItems: 'center',
    gap: Style.spacing.small.x6,
    width: '100%',
    padding: Style.spacing.medium.x8,
    borderRadius: Style.borderRadius.x2,
  },
  text: { fontWeight: '400', lineHeight: 18 },
})
