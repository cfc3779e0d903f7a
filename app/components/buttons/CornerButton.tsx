import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Style, useThemedColors } from '@/theme'

import { NimoAppIconButton, type NimoAppIconButtonProps } from './NimoAppIconButton'

/** The way out of a page that fills the screen and has no bar. */
export function CornerButton(button: Omit<NimoAppIconButtonProps, 'colors'>) {
  const colors = useThemedColors()
  const { top, left } = useSafeAreaInsets()
  return (
    <View style={[styles.corner, { top: top + Style.spacing.medium.x8, left: left + Style.spacing.medium.x8 }]}>
      <NimoAppIconButton {...button} colors={colors} />
    </View>
  )
}

const styles = StyleSheet.create({ corner: { position: 'absolute' } })
