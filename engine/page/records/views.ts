/*
 * Drives the opened planner through a fixed run of views, selections, levels and catalog arrivals,
 * and returns the findings as text. Nearly all of it runs inside the browser page, where the
 * callback has nothing of this module but the session and room ids it is given. It hands back
 * finished lines and the viewpoints at eye height, which become room names out here. The steps
 * share one planner, so their order matters: some put back what they changed, others leave it for
 * the next one.
 */
import { ground } from './home'
import { begin, untouched } from './record'
import { roomAt } from '../../plan/rooms'
import type { Viewpoint } from '../../plan/types'
import type { Lightmap } from '../../scene/Lightmap'
import { page } from '../testing'

/** What a view shows after the user has looked at something else meanwhile, in views.txt. */
export async function views(): Promise<string> {
  const rooms = ground.rooms.map(({ id }) => id)
  await begin()
  const { lines, stood } = await page.evaluate(
    async ({ session, rooms }) => {
      const planner = window.openedPlanner
      const scene = planner.solid()
      const { eye, frames, house, stage } = scene.parts
      const lines: string[] = []
      // A check that fails throws nothing: it leaves NO in the text, and the steps after it still
      // run.
      const tell = (what: string, isSo: boolean) => lines.push(`${what}: ${isSo ? 'yes' : 'NO'}`)

      // Who walks about, opens one room after the other by itself, and then the whole level.
      planner.switchView(2)
      // The undefined at the end opens the whole level. Each round starts from the untouched
      // session but carries the current camera along, so the camera is what one round hands to the
      // next.
      const stood = [...rooms, undefined].map((singleRoom): [string, Viewpoint] => {
        planner.set({ ...session, camera: planner.session.camera, singleRoom })
        return [singleRoom ?? 'the whole level after it', eye.goal]
      })
      const stand = eye.goal
      planner.select([{ type: 'item', id: 'chair' }])
      planner.switchView(2)
      tell('who asks once more for the view at eye height stays there', eye.goal.eye.x === stand.eye.x)
      planner.select([])
      planner.switchView(1)
      eye.hurry()

      const light = { dispose: () => undefined } as Lightmap
      house.lights.set(true, light).set(false, light)
      // One stub stands for both maps, so the size is 2 as long as none is dropped. The minimum
      // catches a single room that loses them: sizes of 2, 0 and 2 give 0.
      const kept = rooms.map(singleRoom => {
        planner.set({ ...planner.session, singleRoom })
        return house.lights.size
      })
      tell('a room alone stands in the baked light of its level', Math.min(...kept) === 2)
      planner.openLevel('loft')
      tell('another level stands in plain light until its own is baked', house.lights.size === 0)
      house.lights.clear()
      planner.openLevel('ground')
      eye.hurry()

      const standing = () => {
        const walls = planner.level.walls.map(({ id }) => `${id} ${house.building.presenceOf(id)}`)
        return [...walls, ...house.furniture['opened']].join()
      }
      house.lookFrom(eye)
      const before = standing()
      const beside = { eye: { x: 3500, y: 2000, z: 1550 }, sight: { x: 5000, y: 2000, z: 1000 } }
      await scene.photograph({ view: beside, fov: 60, width: 9, height: 9, samples: 1, isAwaited: true })
      tell('walls and doors are as before once a picture was taken from elsewhere', standing() === before)

      const camera = eye.camera.clone()
      for (const z of [14, -9]) {
        camera.position.set(2.5, 9, z)
        // Cleared in both rounds, so the second look, from z = -9, decides alone; the first, from
        // z = 14, settles which walls have given way before the change of sides.
        stage['shadows'].areOld = false
        house.lookFrom({ camera, isInside: false, seesThroughWalls: true })
      }
      tell('walls that give way take their shadows along', stage['shadows'].areOld)
      house.lookFrom(eye)

      const { eye: from, sight } = scene.viewpoint()
      const to = { eye: { ...from, x: from.x + 3000 }, sight }
      // Not awaited, so that the picture is ordered on the way. The end lies 3000 further along x:
      // a view from the start would stay below the mark of 2990.
      void scene.goTo(to, 60_000)
      tell('a picture that is ordered on the way is taken from its end', scene.framed(1).view.eye.x > from.x + 2990)

      const { find } = planner.catalog
      // The first round hides the lamp's product and switches the lamp on, which should count 0
      // lamps. The second leaves the plan alone and just reports the product again, so the 1 comes
      // from its arrival.
      const lit = [false, true].map(isKnown => {
        planner.catalog.find = ref =>
          isKnown || ref.dbId !== 'pendantLamp' ? find.call(planner.catalog, ref) : undefined
        const items = planner.level.items.map(item => (item.id === 'lamp' ? { ...item, lightOn: true } : item))
        if (!isKnown)
          planner.set({ ...planner.session, doc: { levels: planner.doc.levels.with(0, { ...planner.level, items }) } })
        scene.productsArrived(new Set(['pendantLamp']))
        house.lookFrom(eye)
        return stage['setting']?.lamps.length
      })
      Reflect.deleteProperty(planner.catalog, 'find')
      tell('a lamp shines once it has come from the catalog', lit.join() === '0,1')

      const table = () => {
        house.lookFrom(eye)
        return house['surroundings']['colors'].ground.getHexString()
      }
      const bright = table()
      planner.switchView(0)
      planner.changeLook({ isDark: true })
      planner.switchView(1)
      tell('the view in space is dark once the theme has changed on the plan', table() !== bright)
      planner.changeLook({ isDark: false })

      planner.select([{ type: 'item', id: 'sofa' }])
      planner.measure(true)
      // No frame is awaited between the looks. A missing canvas gives undefined three times, hence
      // a set of size 1 and a NO.
      const distances = [{}, { isDark: true }, { imperial: true }].map(look => {
        planner.changeLook(look)
        return document.querySelector<HTMLCanvasElement>('.distances')?.toDataURL()
      })
      tell('distances in space follow the theme and the unit at once', new Set(distances).size === 3)
      planner.changeLook({ isDark: false, imperial: false })
      const around = () => {
        const knob = planner['knob']['element'].style.transform
        return [knob, document.querySelector<HTMLCanvasElement>('.distances')?.toDataURL()].join()
      }
      for (const [view, mode] of Object.entries({ 'in space': 1, 'at eye height': 2 } as const)) {
        planner.switchView(mode)
        eye.hurry()
        planner['parent'].style.width = '300px'
        planner['resize']()
        // Read right after the resize. The camera update below has both placed anew, so a
        // difference means that the resize had left them behind.
        const placed = around()
        eye.advance(0, 0)
        planner.cameraChanged()
        tell(`knob and distances stay with their thing ${view} when the window gets narrower`, around() === placed)
        planner['parent'].style.width = ''
        planner['resize']()
      }
      // The probe in place of onScreen keeps the z of the last point it is given; a thing for
      // which it is not called stays at 0.
      const heights = ['sofa', 'mirror', 'window'].map(id => {
        let height = 0
        scene.onScreen = ({ z }) => void (height = z)
        planner.select([{ type: id === 'window' ? 'opening' : 'item', id }])
        planner.measure(true)
        return `${id} ${height}`
      })
      Reflect.deleteProperty(scene, 'onScreen')
      lines.push(`distances lie as high as their thing (mm): ${heights.join(', ')}`)
      planner.switchView(0)
      // The window is still selected from the last round above, so this first picture is taken
      // with a selection.
      const pictures = [await planner.flat.picture({ width: 200, height: 200 })]
      planner.select([])
      pictures.push(await planner.flat.picture({ width: 200, height: 200 }))
      tell('a picture of the plan is the same whatever is selected', pictures[0] === pictures[1])

      planner.switchView(1)
      const { session: furnished } = planner
      const [ground, loft] = furnished.doc.levels
      const nothing = { corners: [], walls: [], rooms: [], openings: [], items: [] }
      const top = { ...loft, ...nothing, id: 'top', levelNumber: 2 }
      // Without the loft, the floor below the empty one is the ground floor. The check needs the
      // two to reach differently far along x.
      const plots = [
        [ground, loft, top],
        [ground, top],
      ].map(levels => {
        planner.set({ ...furnished, doc: { levels }, currentLevel: 'top' })
        return house.bounds.max.x
      })
      tell('an empty floor shows the walls below it, also once a floor between them is gone', plots[0] !== plots[1])
      planner.set(furnished)

      // The numbers are copied before reframe(), which may change the camera object in place.
      // Afterwards the plan is fitted, whatever the answer.
      const isFitted = () => {
        const { x, y, scale } = planner.flat['camera']
        planner.flat.reframe()
        const fitted = planner.flat['camera']
        return [x, y, scale].join() === [fitted.x, fitted.y, fitted.scale].join()
      }
      planner.switchView(3)
      planner.switchView(1)
      planner.openLevel('loft')
      planner.switchView(3)
      tell('a level that was opened in space lies in the middle of its paper', isFitted())

      planner.switchView(0)
      await planner.flat.settled()
      const drawn: string[] = []
      for (const isKnown of [false, true]) {
        planner.catalog.find = ref => (isKnown || ref.dbId !== 'archway' ? find.call(planner.catalog, ref) : undefined)
        planner.catalog['arrived'](new Set(['archway']))
        // The promise's resolve is itself the frame callback. Callbacks run in the order of their
        // requests, so a redraw requested before this one is done by then.
        await new Promise(requestAnimationFrame)
        drawn.push(planner.flat.element.toDataURL())
      }
      Reflect.deleteProperty(planner.catalog, 'find')
      tell('an archway has no leaf on the plan once it has come from the catalog', drawn[0] !== drawn[1])

      planner.openLevel('ground')
      tell('a level that is opened on the plan is seen whole', isFitted())

      const canvas = stage.renderer.domElement
      const chip = stage.renderer.getContext().getExtension('WEBGL_lose_context')
      // Put off until all listeners have dealt with the loss, since a context cannot be restored
      // while its loss is still being announced.
      canvas.addEventListener('webglcontextlost', () => setTimeout(() => chip?.restoreContext()), { once: true })
      stage['shadows'].areOld = frames['isOutdated'] = false
      chip?.loseContext()
      await new Promise(resolve => canvas.addEventListener('webglcontextrestored', resolve, { once: true }))
      const isDrawnAnew = stage['shadows'].areOld && frames['isOutdated']
      tell(
        'the view in space is drawn anew, with its shadows, once the device gives its graphics chip back',
        isDrawnAnew,
      )

      // This comes last because scene, house and stage belong to the old view once the planner has
      // made another.
      window.clearCache()
      planner.switchView(1)
      tell('the view in space is made anew after the device ran short of memory', planner.solid() !== scene)
      planner.switchView(0)
      return { lines, stood }
    },
    { session: await untouched(), rooms },
  )
  const walks = stood.map(
    ([opened, { eye }]) => `at eye height, opening ${opened} leads to ${roomAt(ground, [eye.x, eye.y])?.id}`,
  )
  return [...walks, ...lines, ''].join('\n')
}
