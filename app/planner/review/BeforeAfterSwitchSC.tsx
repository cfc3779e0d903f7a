/*
 * Puts a two-sided pill in the top bar, one side for the original room and one for the modified
 * room. Which side is lit, and whether there is an original to show, comes from useComparison. A
 * press only calls showOriginal or showModified, so the highlight moves when isOriginal changes
 * and not with the press itself.
 */
import { StyleSheet, View } from 'react-native'

import { ContentTopBar, testProp, TextButton } from '@/components'
import { translate } from '@/i18n/translate'
import { BlackColor, useThemedColors } from '@/theme'

import { useComparison } from './useComparison'

/** Switches between the room as it is in the plan and as it is proposed. */
export function BeforeAfterSwitchSC() {
  const colors = useThemedColors()
  const { isOriginal, canShowOriginal, showOriginal, showModified } = useComparison()
  // The two sides pass isOriginal and its negation, so they never both get the primary colour.
  // With isOriginal true, the left text is primaryMain and the right one colors.text. When no
  // original can be shown, the left side skips this and takes missingText.
  const colour = (isShown: boolean) => ({ color: isShown ? colors.primaryMain : colors.text })
  return (
    <ContentTopBar
      stickyDesign
      subComponent={
        <View style={[styles.pill, { backgroundColor: colors.backgroundSelector }]}>
          <TextButton
            {...testProp('originalBT')}
            text={translate('planner.shareAndCollab.originalModifiedSwitch.original')}
            aria-pressed={isOriginal}
            disabled={!canShowOriginal}
            onPress={() => void showOriginal()}
            textStyle={[styles.text, canShowOriginal ? colour(isOriginal) : styles.missingText]}
            containerStyle={[styles.side, !canShowOriginal && styles.missing]}
          />
          <View style={styles.line} />
          <TextButton
            {...testProp('modifiedBT')}
            text={translate('planner.shareAndCollab.originalModifiedSwitch.modified')}
            aria-pressed={!isOriginal}
            onPress={() => void showModified()}
            textStyle={[styles.text, colour(!isOriginal)]}
            containerStyle={styles.side}
          />
        </View>
      }
    />
  )
}

/**
 * Shared by the pill and the left corners of the missing style, so that the coloured background
 * keeps to the pill's rounded edge.
 */
const RADIUS = 10
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignSelf: 'center',
    borderRadius: RADIUS,
    boxShadow: '0px 3px 6px rgba(0, 0, 0, 0.06)',
  },
  side: { padding: 5 },
  text: { fontSize: 13 },
  line: { width: 1, backgroundColor: 'grey' },
  missing: { backgroundColor: '#FF9494', borderTopLeftRadius: RADIUS, borderBottomLeftRadius: RADIUS },
  missingText: { color: BlackColor },
})
