/*
 * Fills a ToolPanel for placing a room: cancel at the left of its title bar, a centred
 * description, and below it the buttons that the caller passes as children. It keeps no state and
 * sends no commands itself.
 */
import { type ReactNode } from 'react'
import { StyleSheet } from 'react-native'

import { NimoButton, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import { useThemedColors } from '@/theme'

import { ToolPanel } from './ToolPanel'

interface PlaceRoomPanelProps {
  title: string
  description: string
  /**
   * The label is the same for each caller, but the test id is theirs, so that tests can tell the
   * cancel buttons of the layers apart.
   */
  cancel: { testID: string; onPress: () => void }
  children: ReactNode
}

/** A room is dragged and turned on the plan until it lies where it belongs. */
export function PlaceRoomPanel({ title, description, cancel, children }: PlaceRoomPanelProps) {
  const colors = useThemedColors()
  // No close is passed to ToolPanel: the way out through the title bar is the cancel button, whose
  // handler belongs to the caller.
  return (
    <ToolPanel
      title={title}
      leftComponent={
        <NimoButton
          {...testProp(cancel.testID, translate('common.cancel'))}
          title={translate('common.cancel')}
          variant="text"
          size="small"
          colors={colors}
          onPress={cancel.onPress}
          style={styles.cancel}
        />
      }
    >
      <Text category="h4" style={styles.description}>
        {description}
      </Text>
      {children}
    </ToolPanel>
  )
}

const styles = StyleSheet.create({
  cancel: { alignSelf: 'center' },
  description: { textAlign: 'center', marginBottom: 15 },
})
