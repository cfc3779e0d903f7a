import type { ToolCardStep } from '../../cards/ToolCardStepView'

/** A finished card keeps only the step that shows the result. */
export function collapseToRecap(steps: readonly ToolCardStep[], collapse: boolean): readonly ToolCardStep[] {
  const recaps = steps.filter(({ kind }) => kind === 'recap')
  return collapse && recaps.length ? recaps : steps
}
