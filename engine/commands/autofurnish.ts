/*
 * Runs one search for room proposals at a time and reports its progress to the app as events. A
 * launch aborts the former run, then feeds each proposal into a TryOn tool, which is started with
 * the first of them. The other commands work on that tool, found through the planner's current
 * tool, so they depend on a proposal having arrived. The abort controller is the only state kept
 * between commands.
 */
import { kindsOf, proposalsFor } from './proposalsFor'
import type { FurnishedRoom } from '../../app/services/planner/records'
import { solutionOf } from '../furnish/Solution'
import { isBuilt, traitOf } from '../furnish/traits'
import { cutOut } from '../plan/cut'
import { isOutdoor, levelWith } from '../plan/rooms'
import type { Item, Ref } from '../plan/types'
import type { Handlers } from '../planner/Bridge'
import type { Planner } from '../planner/Planner'
import { TryOn } from '../tools/TryOn'

/** The app needs this long (ms) to go from its loader to its proposals; it would miss one that comes sooner. */
const firstAfter = 500

/** Proposals for a room, made from pictures. */
export function autofurnishCommands(planner: Planner): Handlers {
  const { bridge, catalog } = planner
  // There from the start, so that stop() has something to abort before the first launch.
  let run = new AbortController()

  const tell = (message: Parameters<typeof bridge.event<'AutoFurnishMessage'>>[1]) =>
    bridge.event('AutoFurnishMessage', message)
  const trial = () => (planner.tool instanceof TryOn ? planner.tool : undefined)
  const stop = (keep: boolean) => {
    run.abort()
    trial()?.end(keep)
  }

  return {
    async launchAutoFurnishFromHQIDs(imageIDs, use, roomUUID) {
      stop(false)
      run = new AbortController()
      // Held by this call itself: a later launch puts another controller in run, and this one must
      // still see that it was aborted.
      const { signal } = run
      try {
        await propose(imageIDs.map(String), use, roomUUID, signal)
        // propose() also returns normally when it is aborted, so the signal is asked before
        // anything is told. A tool in hand means that at least one proposal came.
        if (!signal.aborted) tell({ type: trial() ? 'onEndTemplate' : 'onNoSolution' })
      } catch (error) {
        if (!signal.aborted) tell({ type: 'error', errMessage: error instanceof Error ? error.message : String(error) })
      }
    },

    changeAutoFurnishSolution: index => trial()?.show(index),

    async getOptionsForSolution(index) {
      const { zones, walls, floor, onWall, onFloor } = tried().solution(index)
      // The plan from above never loads wall coverings, so they are loaded here.
      await catalog.load([floor, ...walls.map(({ surface }) => surface)].flatMap(cover => cover?.material?.dbId ?? []))
      // Walls with the same picture share one entry: three walls in two coverings give two
      // thumbnails.
      const pictures = new Set(walls.map(({ surface }) => pictureOf(surface.material)))
      return {
        zones: zones.map(({ items }, i) => ({ id: String(i), thumbnails: portraitsOf(items) })),
        activeZones: zones.map(({ isOn }) => isOn),
        walls: [...pictures].map(thumbnail => ({ thumbnail })),
        floor: floor && { thumbnail: pictureOf(floor.material) },
        onWall,
        onFloor,
      }
    },

    adjustZoneForSolution(index, zone, isOn) {
      // The zone is its index in this list, the same number that getOptionsForSolution gives out
      // as its id.
      const { zones } = tried().solution(index)
      if (!zones[zone]) throw new Error('The proposal has no such part')
      // with() copies the list, so the zones that the tool holds aren't changed in place.
      tried().show(index, { zones: zones.with(zone, { ...zones[zone], isOn }) })
    },

    adjustMaterialForSolution(index, onWall, onFloor) {
      tried().show(index, { onWall, onFloor })
      return { onWall, onFloor }
    },

    stopAutoFurnish: stop,
  }

  function tried(): TryOn {
    const tool = trial()
    if (!tool) throw new Error('There is no proposal')
    return tool
  }

  async function propose(
    imageIDs: string[],
    use: FurnishedRoom | undefined,
    roomUUID: string | undefined,
    signal: AbortSignal,
  ) {
    // The clock starts before anything is loaded. A first proposal after 200 ms waits for about
    // 300 more, one after 800 ms doesn't wait, and later ones pass at once.
    const earliest = new Promise(resolve => setTimeout(resolve, firstAfter))
    const indoors = planner.currentRoom(({ type }) => !isOutdoor(type))
    // The room that was asked for goes first, then the current one if it is indoors, then any
    // current one.
    const room = roomUUID ?? (indoors ?? planner.currentRoom())?.id ?? ''
    const home = levelWith(room, planner.doc)
    if (!home) throw new Error('The plan has no such room')
    if (home !== planner.level) planner.openLevel(home.id)
    const kinds = await kindsOf(planner, home.items)
    // A room whose walls aren't closed yet has no furniture of its own.
    const own = cutOut(home, room)?.items ?? []
    // Built pieces stay in the room. Of five items with two built ones, three ids are gone, and 3
    // is the count that the app is told.
    const gone = new Set(own.filter(item => !isBuilt(kinds.get(item.product.dbId)?.kind ?? '')).map(({ id }) => id))

    for await (const proposal of proposalsFor(planner, { level: home, room, use }, imageIDs)) {
      await earliest
      // The run may have been stopped during the wait; going on would start a tool that nobody
      // asked for.
      if (signal.aborted) return
      // The tool is made once and collects all further proposals of the run. Its callback aborts
      // whichever run is current when it is called.
      const tool = trial() ?? new TryOn(planner, room, gone, () => run.abort())
      if (!trial()) tool.start()
      const solutionsCount = tool.add(solutionOf(proposal))
      tell({
        type: 'onNewSolution',
        solutionsCount,
        imageID: proposal.imageID,
        originalFurnituresCount: gone.size,
      })
    }
    // When no proposal came, the closing message has to wait for the app just the same.
    await earliest
  }

  function pictureOf(material: Ref | undefined): string {
    return (material && catalog.find(material)?.image) ?? ''
  }

  /** Portraits of the three pieces that say most about a zone. */
  function portraitsOf(items: readonly Item[]): string[] {
    // Keyed by product, so four equal chairs take up one portrait and not all three.
    const products = new Map(items.map(({ product }) => [product.dbId, catalog.find(product)]))
    // Products without a picture drop out before the cut to three, so they don't use up a place.
    return [...products.values()]
      .flatMap(product => (product?.image ? [product] : []))
      .sort((a, b) => traitOf(b.shape?.kind ?? '').worth - traitOf(a.shape?.kind ?? '').worth)
      .slice(0, 3)
      .map(({ image }) => image)
  }
}
