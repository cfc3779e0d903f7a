/*
 * Draws the assistant's header and conversation in a sheet whose place and animation come from
 * useSheetMotion. On a phone a dimmed backdrop lies behind the sheet, and pressing it closes the
 * panel; on a tablet there is no backdrop, so the plan stays reachable. Visibility is read from
 * the planner's visit and changed through the assistant's close, which also reports the closing.
 */
import { observer } from 'mobx-react-lite'
import { Pressable, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated from 'react-native-reanimated'

import { SafeContainer } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'
import { AboveKeyboard } from '@/platform/AboveKeyboard'
import { device } from '@/platform/device'
import { usePanelFocus } from '@/platform/panelFocus'
import { GlobalStyles, Style, useThemedColors } from '@/theme'

import { useBack } from '../../useBack'
import { assistantVisitOf } from '../AssistantVisit'
import { PanelHeader } from './PanelHeader'
import type { PlannerAssistant } from './PlannerAssistant'
import { type SheetMotion, useSheetMotion } from './useSheetMotion'
import { AssistantConversationView } from '../conversation/AssistantConversationView'

/** The panel grows out of its button and shrinks back into it. On a tablet the plan beside it can still be used. */
export const AssistantSheet = observer(function AssistantSheet({ assistant }: { assistant: PlannerAssistant }) {
  const { isVisible, origin } = assistantVisitOf(usePlannerServices())
  const motion = useSheetMotion(isVisible, origin)
  // While the sheet is still shrinking, isVisible is already false, so another press returns false
  // and doesn't report a second closing.
  useBack(() => {
    if (isVisible) assistant.close()
    return isVisible
  })
  // isThere stays true until the closing animation has run out, so the sheet isn't cut off when
  // isVisible turns false. The return has to stay below the hooks, which must run in each render.
  if (!motion.isThere) return null
  return (
    <View style={styles.layer}>
      {!device.isTablet && (
        <Animated.View style={[styles.backdrop, motion.backdrop]}>
          <Pressable
            accessibilityLabel={translate('common.close')}
            tabIndex={-1}
            onPress={assistant.close}
            style={GlobalStyles.flex}
          />
        </Animated.View>
      )}
      {device.isTablet ? (
        <Sheet assistant={assistant} motion={motion} />
      ) : (
        <ModalSheet assistant={assistant} motion={motion} />
      )}
    </View>
  )
})

interface SheetProps {
  assistant: PlannerAssistant
  motion: SheetMotion
}

/**
 * A component of its own, so that the usePanelFocus hook runs only for the phone's sheet and never
 * conditionally inside Sheet.
 */
const ModalSheet = ({ assistant, motion }: SheetProps) => (
  <Sheet assistant={assistant} motion={motion} focus={usePanelFocus(assistant.close)} />
)

function Sheet({ assistant, motion, focus }: SheetProps & { focus?: object }) {
  const { background } = useThemedColors()
  const { isReady } = usePlannerState()
  // The target style gives the final rectangle and the sheet style moves and scales it from there,
  // so layout stays fixed during the animation. The content fades separately inside. On a tablet
  // focus is undefined, and spreading it adds no props.
  return (
    <Animated.View
      {...focus}
      style={[
        device.isTablet ? styles.beside : styles.below,
        motion.target,
        { backgroundColor: background },
        motion.sheet,
      ]}
    >
      <Animated.View style={[GlobalStyles.flex, motion.content]}>
        <AboveKeyboard>
          <SafeContainer edges={device.isTablet ? ['top', 'bottom', 'right'] : ['bottom']} style={GlobalStyles.flex}>
            <PanelHeader assistant={assistant} />
            <AssistantConversationView assistant={assistant} isReady={isReady} />
          </SafeContainer>
        </AboveKeyboard>
      </Animated.View>
    </Animated.View>
  )
}

const corner = Style.borderRadius.x4
const sheet: ViewStyle = { position: 'absolute', overflow: 'hidden', borderTopLeftRadius: corner }
/**
 * With box-none the full-screen layer takes no touches itself, only its children do; otherwise it
 * would block the plan beside the tablet's sheet.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.25)' },
  // The sheet takes the focus only to hear keys, so it has no ring around it.
  below: { ...sheet, borderTopRightRadius: corner, outlineStyle: 'solid', outlineWidth: 0 },
  beside: {
    ...sheet,
    borderBottomLeftRadius: corner,
    boxShadow: '-2px 0px 8px rgba(0, 0, 0, 0.15)',
    elevation: 8,
  },
})
