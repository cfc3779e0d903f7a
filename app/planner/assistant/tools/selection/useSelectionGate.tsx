/*
 * Builds the first step of a card that changes furniture, and tells the caller whether the user is
 * past it. The step moves from a title without controls to a question with the pieces, and then to
 * a single line. Toggles go to the CategorySelection, and its new ids come back through
 * useObserved. A caller can merge its own question into the step, and then its action takes the
 * place of the confirm button.
 */
import type { ReactNode } from 'react'

import { NimoButton } from '@/components'
import { translate } from '@/i18n/translate'
import { useObserved } from '@/models/useObserved'
import { useThemedColors } from '@/theme'

import type { CategorySelection } from './CategorySelection'
import { SelectionStrip } from './SelectionStrip'
import type { Scope } from './resolveAndSelectCategory'
import type { ToolCardStep } from '../../cards/ToolCardStepView'
import { useKeptWith } from '../../cards/useKeptWith'
import { trCount } from '../trCount'

interface SelectionGate {
  /**
   * Undefined while the arguments can't be read yet; the title then takes the form for "all".
   */
  scope: Scope | undefined
  /** Absent until the plan has told what there is. */
  selection: CategorySelection | undefined
  verb: 'replace' | 'remove'
  /** The tool waits for the user. */
  isActive: boolean
  /** A further question on the same step; its answer confirms the selection too. */
  merged?: (selectedUuids: readonly string[]) => { prompt: string; action: ReactNode }
}

/** Shows the furniture that is meant, and lets the user confirm it before anything else is asked. */
export function useSelectionGate({ scope, selection, verb, isActive, merged }: SelectionGate) {
  const colors = useThemedColors()
  const [isConfirmed, setConfirmed] = useKeptWith(selection, false)
  const selectedUuids = useObserved(() => selection?.selectedUuids, selection?.category) ?? []
  // With merged, the step stays open as long as the tool waits, because the answer ends the
  // interaction itself. Without it, the button is enough. Once the tool no longer waits, the step
  // counts as validated either way.
  const validated = !isActive || (!merged && isConfirmed)
  // Filtered from the roster, so the pieces keep its order however they were toggled.
  const selectedItems = selection?.roster.filter(({ uuid }) => selectedUuids.includes(uuid)) ?? []
  return { validated, selectedUuids, selectedItems, step: step() }

  function step(): ToolCardStep {
    const key = 'selection'
    if (!selection) {
      const title = translate(`plannerAssistant.ui.selection.title.${verb}_${scope === 'one' ? 'one' : 'all'}`)
      return { key, kind: 'perform', title, control: null }
    }
    const label = translate('plannerAssistant.ui.selection.label')
    const value = `${countedElements(selectedUuids.length)} (${selection.category})`
    // Editing reopens the question and makes validated false again, which hides the steps that a
    // caller shows after it. It is offered only while the tool still waits for an answer.
    if (validated) return { key, kind: 'line', label, value, onEdit: isActive ? () => setConfirmed(false) : undefined }

    const question = merged?.(selectedUuids) ?? {
      prompt: `${label} · ${value}`,
      action: (
        <NimoButton
          title={translate('plannerAssistant.ui.validateSelection')}
          disabled={!selectedUuids.length}
          colors={colors}
          onPress={() => setConfirmed(true)}
        />
      ),
    }
    // The toggle's promise is dropped on purpose: a refusal shows up as the tile changing back.
    const control = (
      <>
        <SelectionStrip
          roster={selection.roster}
          selectedUuids={selectedUuids}
          onToggle={uuid => void selection.toggle(uuid)}
        />
        {question.action}
      </>
    )
    return { key, kind: 'ask', title: question.prompt, control }
  }
}

const countedElements = (count: number): string => trCount('plannerAssistant.ui.countedElements', count)
