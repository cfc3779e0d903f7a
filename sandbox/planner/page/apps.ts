/*
 * Starts the program that the start parameters name and hands it the page's bridge, platform and
 * root element. Three programs are imported with this module; the geometry editor is fetched
 * through loadPart when it is asked for.
 */
import type { Bridge } from './Bridge'
import type { Platform } from './Platform'
import { loadPart } from './loadPart'
import type { AppStart, PlannerStart } from '../../../app/services/planner/start'
import { makeCover } from '../apps/cover'
import { pushProjects } from '../apps/push'
import { showProduct } from '../apps/viewer'

/** What a program of this build has. */
export interface Page {
  bridge: Bridge
  platform: Platform
  root: HTMLElement
}

/** The other programs of this build. */
export async function runApp(page: Page, start: Exclude<AppStart, PlannerStart>): Promise<void> {
  switch (start.appName) {
    case 'ProductViewerApp':
      return showProduct(page, start)
    case 'GenerateThumbnailApp':
      return makeCover(page, start)
    case 'PushProjectIntentApp':
      return pushProjects(page, start)
    case 'GeometryEditorApp':
      // The import inside typeof is a type and vanishes at run time, so it does not pull the
      // editor in early.
      return (await loadPart<typeof import('../apps/geometry')>('Geometry')).editGeometry(page, start)
  }
}
