import type { Arguments, CommandName } from '@/services/planner/protocol'

/** The tools of the page that are used step by step. */
export type StepTool = 'addWalls' | 'bay' | 'material'
export type Call = { [Name in CommandName]: [Name, ...Arguments<Name>] }[CommandName]

/** The ways to round the corners between walls. */
export const roundings = { tangent: 2, concentric: 1 } as const

/** What the buttons around such a tool ask of the page. */
export const toolCalls: Record<StepTool, Record<'undo' | 'redo' | 'cancel' | 'finish', Call>> = {
  addWalls: {
    undo: ['undoAddWallsManip'],
    redo: ['redoAddWallsManip'],
    cancel: ['cancelAddWallsManip'],
    finish: ['enableAddWallsManip', false],
  },
  bay: {
    undo: ['undoBayManip', false],
    redo: ['redoBayManip', false],
    cancel: ['cancelBayManip', false],
    finish: ['enableBayManip', false],
  },
  material: {
    undo: ['undoMaterialManip', false],
    redo: ['redoMaterialManip', false],
    cancel: ['cancelMaterialManip', false],
    finish: ['enableMaterialManip', false],
  },
}
