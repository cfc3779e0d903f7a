/*
 * Loads the project's plan, draws one level in a scene added to the page, and uploads the picture
 * as the project's media. Each stage reports through one progress event, which also carries the
 * final success or error. `onlooker` gives the scene the host it needs, with fixed settings and
 * callbacks that change nothing.
 */
import type { Page } from './runApp'
import type { EventData } from '../../app/services/planner/protocol'
import type { StoredThumbnail } from '../../app/services/planner/records'
import type { ThumbnailStart } from '../../app/services/planner/start'
import { newLevel } from '../plan/level'
import { openSession } from '../plan/session'
import type { Doc } from '../plan/types'
import type { Platform } from '../planner/Platform'
import { ProductCatalog } from '../planner/ProductCatalog'
import { createScene } from '../scene'
import type { ViewHost } from '../view'

/**
 * Pictures one level of a project from above and makes it the project's cover. Whatever goes wrong is told in the same
 * event.
 */
export async function makeCover(
  { bridge, platform, root }: Page,
  { projectId, levelIndex, ...size }: ThumbnailStart,
): Promise<void> {
  const tell = (progress: EventData<'GenerateThumbnailProgression'>) =>
    bridge.event('GenerateThumbnailProgression', progress)
  try {
    const width = Math.round(size.width)
    const height = Math.round(size.height)
    tell({ progression: 0.3 })
    const { doc } = await platform.get<{ doc: Doc | null }>(`api/3/projects/${projectId}/plan`)
    // `at` counts negative numbers from the end, so -1 is raised to 0 and means the first level.
    // An index past the end gives an empty level.
    const level = doc?.levels.at(Math.max(0, levelIndex)) ?? newLevel('', 0)
    // Thrown rather than told here, so that it takes the same way out as any other failure.
    if (!doc || (!level.walls.length && !level.items.length)) throw new Error('BlankThumbnail')

    // The callback names `scene` before it is assigned, so it may run only after `createScene` has
    // returned.
    const scene = createScene(onlooker(platform, ids => scene.productsArrived(ids)))
    root.append(scene.element)
    scene.resize(width, height, 1)
    const session = openSession(doc, { currentLevel: level.id })
    scene.show(doc, { ...session, camera: { ...session.camera, mode: 1 } })
    await scene.settled?.()
    // Each tick goes a quarter of the way to 0.78: 0.5, 0.57, 0.6225. It therefore stays below the
    // 0.8 told afterwards.
    let progression = 0.5
    tell({ progression })
    // A slow device takes its time; the app gives up on a page that is silent for a minute.
    const alive = setInterval(() => tell({ progression: (progression += (0.78 - progression) / 4) }), 4000)
    // The timer stops on failure too, or progress would still be told after the error.
    const address = await scene.picture({ width, height, isAwaited: true }).finally(() => clearInterval(alive))
    // Read in full before the scene is disposed of, so the upload doesn't depend on the scene.
    const picture = await (await fetch(address)).blob()
    scene.dispose()

    tell({ progression: 0.8 })
    const form = new FormData()
    form.append(
      'media',
      JSON.stringify({
        name: null,
        typeMediaID: 5,
        metadata: { updateDate: new Date().toISOString(), levelIndex, resolution: [width, height] },
      }),
    )
    form.append('picture', picture, 'default.jpg')
    const { id, metadata } = await platform.send<StoredThumbnail>('POST', `api/3/projects/${projectId}/media`, form)
    tell({ success: true, responseData: { id, metadata } })
  } catch (error) {
    // The promise resolves even after a failure, so the caller learns of it only from this event.
    // Thrown values that aren't errors are told as text.
    tell({ errorMessage: error instanceof Error ? error.message : String(error) })
  }
}

/** A stand-in for the planner, for a view that is only looked at. */
function onlooker(platform: Platform, arrived: (dbIds: ReadonlySet<string>) => void): ViewHost {
  return {
    look: {
      isDark: false,
      imperial: false,
      language: platform.language,
      quality: 3,
      editing: false,
      forceGrayBoxes: false,
      grayBoxes: new Set(),
    },
    catalog: new ProductCatalog(platform, arrived),
    tapped: () => undefined,
    // Answers that nothing was taken hold of.
    grabbed: () => false,
    dragged: () => undefined,
    dropped: () => undefined,
    cameraChanged: () => undefined,
  }
}
