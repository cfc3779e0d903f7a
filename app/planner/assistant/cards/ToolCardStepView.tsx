/*
 * Draws one step of a tool card by its kind. A line is a compact row, which can be pressed if
 * onEdit is given; the other kinds are a block with a title and a node below it. Only a perform
 * step shows a spinner, and only while the call runs.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon, PPressable, Spinner, TText } from '@/components'
import { Style, useThemedColors } from '@/theme'

/** One step on the card of a call. */
export type ToolCardStep = { key: string } & (
  | { kind: 'line'; label: string; value?: string; visual?: ReactNode; onEdit?: () => void }
  /** The tool works. */
  | { kind: 'perform'; title: string; control?: ReactNode }
  /** The user answers by the control. */
  | { kind: 'ask'; title: string; control: ReactNode }
  /** The result of the call. */
  | { kind: 'recap'; title?: string; content: ReactNode }
)

export function ToolCardStepView({ step, running }: { step: ToolCardStep; running: boolean }) {
  const { description } = useThemedColors()
  if (step.kind === 'line') {
    const { label, value, visual, onEdit } = step
    // Label 'Width' and value '3 m' give 'Width · 3 m'; an undefined or empty value leaves the
    // label alone.
    const text = value ? `${label} · ${value}` : label
    const line = (
      <>
        {visual}
        <TText category="detail" color={description} style={styles.text}>
          {text}
        </TText>
        {onEdit && <Icon name="edit" size={16} color={description} />}
      </>
    )
    return onEdit ? (
      <PPressable hitSlop={8} onPress={onEdit} style={styles.row}>
        {line}
      </PPressable>
    ) : (
      <View style={styles.row}>{line}</View>
    )
  }
  // Lines have returned above, so step has a title field here. Only a recap may lack a title;
  // false then renders nothing.
  const title = step.title !== undefined && (
    <TText category="detail" color={description}>
      {step.title}
    </TText>
  )
  // A recap carries its node in content, the others in control, which a perform step may omit.
  return (
    <View style={styles.block}>
      {step.kind === 'perform' ? (
        <View style={styles.row}>
          {title}
          {running && <Spinner size="small" color={description} />}
        </View>
      ) : (
        title
      )}
      {step.kind === 'recap' ? step.content : step.control}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Style.spacing.small.x4 },
  text: { flexShrink: 1 },
  block: { gap: Style.spacing.small.x2 },
})
