import type { Bridge } from './Bridge'
import type { Platform } from './Platform'
import { makeCover, type CoverStart } from '../apps/cover'
import { pushProjects, type PushStart } from '../apps/push'
import { showProduct, type ViewerStart } from '../apps/viewer'

/** The other programs of this build. Without a name it is the planner. */
export type AppStart =
  | { appName?: undefined }
  | ({ appName: 'ProductViewerApp' } & ViewerStart)
  | ({ appName: 'GenerateThumbnailApp' } & CoverStart)
  | ({ appName: 'PushProjectIntentApp' } & PushStart)
  | { appName: 'GeometryEditorApp' }

export async function runApp(
  bridge: Bridge,
  platform: Platform,
  root: HTMLElement,
  start: Exclude<AppStart, { appName?: undefined }>,
) {
  switch (start.appName) {
    case 'ProductViewerApp':
      return showProduct(bridge, platform, root, start)
    case 'GenerateThumbnailApp':
      return makeCover(bridge, platform, root, start)
    case 'PushProjectIntentApp':
      return pushProjects(bridge, platform, start)
    case 'GeometryEditorApp':
      throw new Error(`${start.appName} is not available`)
  }
}
