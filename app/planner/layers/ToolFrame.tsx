import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { SlideInDown, SlideInUp, SlideOutDown, SlideOutUp } from 'react-native-reanimated'

import { ContentBottomBar, NimoButton, SafeContainer, testProp } from '@/components'
import { KeptClear } from '@/components/banners/KeptClear'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { Style, useThemedColors } from '@/theme'

import { type Call, type StepTool, toolCalls } from './toolCalls'
import { UndoRedoButtons } from '../workspace/buttons'

interface ToolFrameProps {
  tool: StepTool
  /** Explains the tool and holds its settings. */
  header: ReactNode
  /** Of a header that doesn't need the whole width: on a large screen a banner finds its place beside it. */
  headerWidth?: number
  canUndo?: boolean
  canRedo?: boolean
  /** At the right of the steps. */
  options?: ReactNode
  /** A tool within a guided step: it can't be given up, and the step ends with it. */
  step?: { title: string; onPress: () => void }
}

/** The frame of a tool: its header above the plan, and its buttons below. Touches between them reach the plan. */
export function ToolFrame({
  tool,
  header,
  headerWidth,
  canUndo = false,
  canRedo = false,
  options,
  step,
}: ToolFrameProps) {
  const colors = useThemedColors()
  const { run } = usePlannerServices()
  const { undo, redo, cancel, finish } = toolCalls[tool]
  const ask = (call: Call) => () => (run as (...call: Call) => void)(...call)
  const end = step ?? { title: translate('studio.record.finish'), onPress: ask(finish) }
  return (
    <View style={styles.frame}>
      <Animated.View entering={SlideInUp} exiting={SlideOutUp} pointerEvents="box-none">
        <SafeContainer edges={['top', 'left', 'right']} backgroundColor={colors.backgroundPaperPanel}>
          <View style={[styles.kept, headerWidth !== undefined && { maxWidth: headerWidth }]}>
            <KeptClear />
          </View>
          <View style={[styles.header, headerWidth !== undefined && { maxWidth: headerWidth }]}>{header}</View>
        </SafeContainer>
      </Animated.View>
      <Animated.View entering={SlideInDown} exiting={SlideOutDown} pointerEvents="box-none">
        <View style={styles.row}>
          <UndoRedoButtons canUndo={canUndo} canRedo={canRedo} undo={ask(undo)} redo={ask(redo)} />
          {options}
        </View>
        <ContentBottomBar
          absolute={false}
          leftComponent={
            !step && (
              <NimoButton
                {...testProp('cancelBT', translate('common.cancel'))}
                title={translate('common.cancel')}
                variant="outlined"
                colors={colors}
                onPress={ask(cancel)}
                style={styles.cancel}
              />
            )
          }
          rightComponent={<NimoButton {...testProp('finishBT', end.title)} {...end} colors={colors} />}
          style={{ backgroundColor: colors.backgroundPaperPanel }}
        />
      </Animated.View>
    </View>
  )
}

const { medium } = Style.spacing
const styles = StyleSheet.create({
  frame: { ...StyleSheet.absoluteFill, justifyContent: 'space-between', pointerEvents: 'box-none' },
  kept: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  header: { padding: medium.x8 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    margin: medium.x8,
    pointerEvents: 'box-none',
  },
  cancel: { marginRight: medium.x8 },
})
