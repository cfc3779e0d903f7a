/*
 * Offers commands for the walls selected in the plan. No wall is named in the calls: the page
 * applies each command to its own selection, so this component needs to know just whether rounding
 * is possible and how much room there is. The parent shows it while at least one border is
 * selected.
 */
import { StyleSheet, View } from 'react-native'

import { AssetImage, PPressable, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { Style, useThemedColors } from '@/theme'

import { roundings } from './toolCalls'

/**
 * A fixed colour, unlike the rounding buttons' primaryMain, which comes from the theme.
 */
const REMOVE = 'rgba(210, 74, 83, 1)'

/** Actions for the selected walls: rounding their common corners, or deleting them. */
export function BorderActions({ canRound, isWide }: { canRound: boolean; isWide: boolean }) {
  const { run } = usePlannerServices()
  const { primaryMain } = useThemedColors()
  // Each text serves twice, as the visible label and in the button's test properties, so the two
  // can't drift apart.
  const tangent = translate('planner.addBorder.cornerizeTangent')
  const concentric = translate('planner.addBorder.cornerizeConcentric')
  const remove = translate('planner.addBorder.removeBorder')
  // Rounding needs a corner between two walls, so with a single one the parent passes canRound as
  // false and deleting is all that remains. The two roundings send the same command and differ in
  // the argument from roundings. They stand side by side on wide screens and stacked on narrow
  // ones, where the delete button needs the room beside them.
  return (
    <View style={styles.row}>
      {canRound && (
        <View style={isWide ? styles.beside : styles.stacked}>
          <PPressable
            {...testProp('cornerizeTangentBT', tangent)}
            onPress={() => run('cornerizeSelection', roundings.tangent)}
            style={styles.action}
          >
            <AssetImage asset="CornerTangent" size={20} tintColor={primaryMain} />
            <TText category="desc" color={primaryMain} style={styles.text}>
              {tangent}
            </TText>
          </PPressable>
          <PPressable
            {...testProp('cornerizeConcentricBT', concentric)}
            onPress={() => run('cornerizeSelection', roundings.concentric)}
            style={styles.action}
          >
            <AssetImage asset="CornerConcentric" size={20} tintColor={primaryMain} />
            <TText category="desc" color={primaryMain} style={styles.text}>
              {concentric}
            </TText>
          </PPressable>
        </View>
      )}
      <PPressable
        {...testProp('removeBorderBT', remove)}
        onPress={() => run('removeSelectedBorder')}
        style={[styles.action, styles.remove]}
      >
        <TText category="desc" color={REMOVE} style={styles.text}>
          {remove}
        </TText>
        <AssetImage asset="Delete" size={20} tintColor={REMOVE} />
      </PPressable>
    </View>
  )
}

const { small } = Style.spacing
/**
 * The automatic margin pushes the delete button to the right edge, also when the rounding buttons
 * are absent, so it doesn't move as the selection grows.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  beside: { flexDirection: 'row', gap: 30 },
  stacked: { gap: 8 },
  action: { flexDirection: 'row', alignItems: 'center', gap: small.x2, minHeight: 28 },
  remove: { marginLeft: 'auto' },
  text: { fontWeight: '500' },
})
