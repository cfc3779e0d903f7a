import { makeCover } from './cover'
import { editGeometry } from './geometry'
import { pushProjects } from './push'
import { showProduct } from './viewer'
import type { AppStart, PlannerStart } from '../../app/services/planner/start'
import type { Bridge } from '../planner/Bridge'
import type { Platform } from '../planner/Platform'

/** What the small programs of this build are given. */
export interface Page {
  bridge: Bridge
  platform: Platform
  root: HTMLElement
}

/** Runs one of the small programs of this build. */
export async function runApp(page: Page, start: Exclude<AppStart, PlannerStart>): Promise<void> {
  switch (start.appName) {
    case 'ProductViewerApp':
      return showProduct(page, start)
    case 'GenerateThumbnailApp':
      return makeCover(page, start)
    case 'PushProjectIntentApp':
      return pushProjects(page, start)
    case 'GeometryEditorApp':
      return editGeometry(page, start)
  }
}
