/*
 * Draws up to two buttons in a bar along the top of the scan's screens.
 */
import { StyleSheet } from 'react-native'

import { NimoButton, SafeContainer, Spacer, testProp } from '@/components'
import { useThemedColors } from '@/theme'

interface RoomScanTopBarProps {
  leftTitle?: string
  leftAction?: () => void
  rightTitle?: string
  rightAction?: () => void
}

/** Floats over the camera's picture, which takes the touches beside its buttons. */
export function RoomScanTopBar({ leftTitle, leftAction, rightTitle, rightAction }: RoomScanTopBarProps) {
  const colors = useThemedColors()
  // A button needs both its title and its action. RoomScan relies on this: it passes both titles
  // throughout and hides a button by leaving out its action.
  const button = (id: string, title?: string, onPress?: () => void) =>
    title && onPress && <NimoButton {...testProp(id, title)} color="standard" {...{ title, onPress, colors }} />
  return (
    <SafeContainer edges={['top', 'left', 'right']} style={styles.bar}>
      {button('scanLeftBT', leftTitle, leftAction)}
      <Spacer />
      {button('scanRightBT', rightTitle, rightAction)}
    </SafeContainer>
  )
}

/**
 * The zIndex keeps the bar above siblings that are drawn after it, such as the failure panel,
 * which fills the screen.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    zIndex: 1,
    top: 0,
    left: 8,
    right: 8,
    paddingTop: 8,
    flexDirection: 'row',
    pointerEvents: 'box-none',
  },
})
