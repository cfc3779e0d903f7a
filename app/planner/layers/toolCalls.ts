/** The tools of the page that are used step by step, as its commands call them. */
export type StepTool = 'AddWalls' | 'Bay' | 'Material'

const off = <Name extends string>(name: Name): [Name, false] => [name, false]

/** What the buttons around such a tool ask of the page. */
export const toolCalls = (tool: StepTool) => ({
  undo: off(`undo${tool}Manip`),
  redo: off(`redo${tool}Manip`),
  cancel: off(`cancel${tool}Manip`),
  finish: off(`enable${tool}Manip`),
})
