/*
 * Renders one tool call as either a bare row or a full card, chosen by its state. The label comes
 * from the tool registry by way of useLabel, with the tool's own name as the last resort. The full
 * card stacks a header, the raw detail if opened, the steps and the outcome. Whether the detail is
 * open is the only state kept here.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { FadeIn, FadeOut, LinearTransition } from 'react-native-reanimated'

import { Icon, PPressable, Spinner, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, useThemedColors } from '@/theme'

import { RawDetail } from './RawDetail'
import { type ToolCardStep, ToolCardStepView } from './ToolCardStepView'
import { useToolRegistry } from './toolRegistry'
import type { ToolCardState } from './useToolCardState'

interface ToolCardProps {
  toolName: string
  state: ToolCardState
  steps?: readonly ToolCardStep[]
  /** One line about the result. */
  outcome?: string
  /** Arguments and output of the call, for users who open the details. */
  rawDetail?: { args?: string; output?: string }
}

const CHANGE_MS = 200

/** The card of a tool's call: its state, and what the user has to answer or what was done. */
export function ToolCard({ toolName, state, steps = [], outcome, rawDetail }: ToolCardProps) {
  const colors = useThemedColors()
  const label = useLabel(toolName, state)
  const [isOpen, setOpen] = useState(false)

  // These two states leave out steps, outcome and raw detail even if they are passed. The return
  // has to stay below the hooks, which React needs called in the same order on each render.
  if (state === 'cancelled' || state === 'queued')
    return (
      <View style={styles.row}>
        <Icon name={state === 'queued' ? 'timer' : 'close'} size={GLYPH} color={colors.description} />
        <TText category="detail" color={colors.description} style={styles.label}>
          {label}
        </TText>
      </View>
    )

  const running = state === 'running'
  // The header can be pressed only if there is text to open, so a rawDetail with two empty or
  // undefined fields gives a plain row.
  const hasDetail = Boolean(rawDetail?.args || rawDetail?.output)
  const top = (
    <>
      <View style={styles.glyph}>
        {running && <Spinner size="small" color={colors.description} />}
        {state === 'success' && <Icon name="check" size={GLYPH} color={colors.primaryMain} />}
        {state === 'failure' && <Icon name="warning" size={GLYPH} color={colors.errorMain} />}
      </View>
      <TText category="desc" color={colors.text} numberOfLines={1} style={styles.label}>
        {label}
      </TText>
    </>
  )
  // Steps are matched by key: a step must keep its key while its content changes, or the old one
  // fades out and a new one fades in.
  return (
    <Animated.View
      layout={LinearTransition.duration(CHANGE_MS)}
      style={[styles.card, { borderColor: colors.primaryMain }]}
    >
      {hasDetail ? (
        <PPressable aria-expanded={isOpen} onPress={() => setOpen(!isOpen)} style={styles.row}>
          {top}
          <TText category="detail" color={colors.textDisabled}>
            {isOpen ? '▾' : '▸'}
          </TText>
        </PPressable>
      ) : (
        <View style={styles.row}>{top}</View>
      )}
      {hasDetail && isOpen && <RawDetail {...rawDetail} />}
      {steps.map(step => (
        <Animated.View key={step.key} entering={FadeIn.duration(CHANGE_MS)} exiting={FadeOut.duration(CHANGE_MS)}>
          <ToolCardStepView step={step} running={running} />
        </Animated.View>
      ))}
      {outcome && (
        <TText category="detail" color={state === 'failure' ? colors.errorMain : colors.description}>
          {outcome}
        </TText>
      )}
    </Animated.View>
  )
}

/**
 * For a tool 'x' without labels, running and queued give 'x…', cancelled gives the translated
 * default, and success and failure give 'x'.
 */
function useLabel(toolName: string, state: ToolCardState): string {
  const labels = useToolRegistry().labels[toolName]
  if (state === 'running' || state === 'queued') return labels?.running ?? `${toolName}…`
  if (state === 'cancelled') return labels?.cancelled ?? translate('assistant.toolCard.cancelled')
  // A failure without its own text falls back to the done label, then to the name; || also skips
  // an empty label, which ?? would keep.
  return (state === 'failure' && labels?.failed) || labels?.done || toolName
}

/**
 * Also the width of the glyph box, so the label stays in place when the spinner gives way to an
 * icon.
 */
const GLYPH = 20
const gap = Style.spacing.small.x4
const styles = StyleSheet.create({
  card: {
    padding: gap,
    gap,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x3,
    overflow: 'hidden',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap },
  glyph: { width: GLYPH, alignItems: 'center' },
  label: { flex: 1 },
})
