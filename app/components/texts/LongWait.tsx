import { StyleSheet } from 'react-native'

import { translate } from '@/i18n/translate'
import { useHasPassed } from '@/services/useHasPassed'
import { Style, useThemedColors } from '@/theme'

import { TText } from './TText'

/** After this time (ms), people begin to wonder whether anything will come. */
const LONG_MS = 6000

/** Beside a sign that something is loading: asks for patience once it has taken long. */
export function LongWait() {
  const { text } = useThemedColors()
  const isLong = useHasPassed(LONG_MS)
  return (
    isLong && (
      <TText category="desc" textAlign="center" color={text} style={styles.text}>
        {translate('planner.askToLogin.inProgress')}
      </TText>
    )
  )
}

const styles = StyleSheet.create({ text: { padding: Style.spacing.small.x6 } })
