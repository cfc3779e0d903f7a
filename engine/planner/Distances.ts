import { drawDistance } from '../flat/drawDistance'
import { dark, light } from '../flat/palette'
import type { P } from '../plan/geometry'
import type { Measure } from '../plan/types'
import type { Look, SceneView } from '../view'

/** The distances around the selected thing in the solid views, on a sheet over them: they write nothing themselves. */
export class Distances {
  private readonly sheet = document.createElement('canvas')

  constructor() {
    this.sheet.className = 'distances'
  }

  /** Follow the thing wherever the camera goes. `height`: of the plane that they lie on (mm). */
  place(parent: HTMLElement, view: SceneView | undefined, look: Look, measures: readonly Measure[], height: number) {
    const { sheet } = this
    const context = view && measures.length ? sheet.getContext('2d') : null
    if (!view || !context) return sheet.remove()
    if (sheet.parentElement !== parent) parent.append(sheet)
    sheet.width = parent.clientWidth * devicePixelRatio
    sheet.height = parent.clientHeight * devicePixelRatio
    context.scale(devicePixelRatio, devicePixelRatio)
    const toScreen = ([x, y]: P) => view.onScreen({ x, y, z: height })
    for (const { from, to } of measures) {
      const [a, b] = [toScreen(from), toScreen(to)]
      if (a && b) drawDistance(context, look.isDark ? dark : light, look, { from, to }, a, b)
    }
  }
}
