import type { MessageBridge } from '@/plannerHost/page/MessageBridge'
import { Analytics } from '@/services/analytics/Analytics'
import type { Arguments } from '@/services/planner/protocol'
import { type ViewMode, ViewingModes } from '@/services/planner/vocabulary'

const viewNames: Partial<Record<ViewMode, string>> = { [ViewingModes.View2D]: '2D', [ViewingModes.View3D]: '3D' }

/** The door that is placed when the user has chosen none. */
export const DEFAULT_DOOR = 'generique_ouvrant_por_int_09_04'
export const DEFAULT_WINDOW = 'generique_ouvrant_fen_04_03'

/** Short names for commands that many screens send to the page. All others go through `run` and `runAndWait`. */
export const planCommands = ({ run }: Pick<MessageBridge, 'run'>) => ({
  addProducts: (...products: Arguments<'addProducts'>) => run('addProducts', ...products),
  replaceItem: (id: string) => run('replaceItem', id),
  addDefaultDoor: () => run('addProduct', [DEFAULT_DOOR]),
  addDefaultWindow: () => run('addProduct', [DEFAULT_WINDOW]),
  focus: () => run('plannerReframe', true),
  undo: () => run('undo'),
  redo: () => run('redo'),
  switchViewMode: (viewMode: ViewMode) => {
    Analytics()?.track('view_mode', { type: viewNames[viewMode] ?? 'first_person' })
    run('switchView', viewMode)
  },
})
