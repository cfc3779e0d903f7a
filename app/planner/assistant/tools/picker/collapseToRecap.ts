import type { ToolCardStep } from '../../cards/ToolCardStepView'

/** A finished card keeps only what came of it. */
export function collapseToRecap(steps: readonly ToolCardStep[], collapse: boolean): readonly ToolCardStep[] {
  const recaps = steps.filter(({ kind }) => kind === 'recap')
  return collapse && recaps.length ? recaps : steps
}
