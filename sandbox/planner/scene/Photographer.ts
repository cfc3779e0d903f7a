/*
 * Renders stills of the house, averaging several samples for one picture, and hands them over as
 * JPEG data URLs or, for a film, as the canvas after a frame is drawn. The public methods run
 * inside from(), which borrows the frames, waits for the surfaces to be painted and sets the house
 * up for the viewpoint. Within that loan averaged() collects the samples and expose() puts them on
 * the stage's canvas. That canvas is shared, so a picture has to be read before the next one is
 * drawn.
 */
import { PerspectiveCamera } from 'three'

import { Around, cubeSides } from './Around'
import { nearOf } from './Eye'
import { Average } from './Stage'
import type { Parts, Sight } from './parts'
import { toScene } from './points'
import type { Vec, Viewpoint } from '../model/types'
import type { FilmOrder, Shot } from '../view'

/** From this many samples on, a picture shows things in all their detail. */
const photoSamples = 16

/** Takes pictures from any place with a camera of its own. From below the ceilings it shows a room. */
export class Photographer {
  constructor(private readonly parts: Parts) {}

  photograph({ width, height, samples, view, fov }: Shot): Promise<string> {
    return this.from(view, fov, width / height, async sight => {
      await this.expose(sight, width, height, samples)
      return this.canvas.toDataURL('image/jpeg', 0.92)
    })
  }

  /** All around a point: six looks, laid out as one picture. */
  panorama({ eye, width, samples }: { eye: Vec; width: number; samples: number }): Promise<string> {
    const { stage } = this.parts
    // The sight a metre below the eye just gives from() a direction to start with; the loop turns
    // the camera anew for each side. With 90 degrees and an aspect of 1 the six squares meet at
    // their edges, and a side takes a quarter of the width: 4096 pixels need sides of 1024.
    return this.from({ eye, sight: { ...eye, y: eye.y - 1000 } }, 90, 1, async sight => {
      const sides: Average[] = []
      for (const { way, up } of cubeSides) {
        sight.camera.up.copy(up)
        sight.camera.lookAt(sight.camera.position.clone().add(way))
        sides.push(await this.averaged(sight, width / 4, width / 4, samples))
      }
      const around = new Around(sides)
      stage.resize(width, width / 2, 1)
      around.draw(stage.renderer)
      around.dispose()
      for (const side of sides) side.dispose()
      return this.canvas.toDataURL('image/jpeg', 0.9)
    })
  }

  film(
    frames: readonly { view: Viewpoint; fov: number }[],
    { width, height, samples, each }: FilmOrder,
  ): Promise<void> {
    // Needs at least one frame. The first one decides the near plane and `isInside` for the whole
    // film, as aim() changes neither.
    const [first] = frames
    return this.from(first.view, first.fov, width / height, async sight => {
      for (const [i, { view, fov }] of frames.entries()) {
        aim(sight.camera, view, fov)
        await this.expose(sight, width, height, samples)
        await each(this.canvas, i)
      }
    })
  }

  private get canvas() {
    return this.parts.stage.renderer.domElement
  }

  private from<T>(view: Viewpoint, fov: number, aspect: number, work: (sight: Sight) => Promise<T>): Promise<T> {
    const { frames, house } = this.parts
    return frames.lend(async () => {
      await house.surfaces.painted()
      const isInside = !!house.level && view.eye.z < house.level.height
      // Viewpoints are in millimetres, the camera is in metres: an eye at 1600 gives 1.6.
      const camera = new PerspectiveCamera(fov, aspect, nearOf(view.eye.z / 1000, isInside), 900)
      aim(camera, view, fov)
      const sight = { camera, isInside, seesThroughWalls: true }
      house.lookFrom(sight)
      return work(sight)
    })
  }

  private async expose(sight: Sight, width: number, height: number, samples: number) {
    const average = await this.averaged(sight, width, height, samples)
    this.parts.stage.resize(width, height, 1)
    average.draw()
    average.dispose()
  }

  private async averaged(sight: Sight, width: number, height: number, samples: number): Promise<Average> {
    const { stage, house } = this.parts
    house.prepare(sight, height, samples >= photoSamples ? 'photo' : 'fine')
    const average = new Average(stage, width, height)
    for (let i = 0; i < samples; i++) {
      average.add(sight.camera)
      // Fingers elsewhere on the page don't wait for the whole picture.
      do await new Promise(resolve => setTimeout(resolve))
      while (!stage.isReady)
    }
    return average
  }
}

function aim(camera: PerspectiveCamera, { eye, sight }: Viewpoint, fov: number) {
  camera.fov = fov
  camera.position.copy(toScene(eye))
  camera.lookAt(toScene(sight))
  camera.updateProjectionMatrix()
  camera.updateMatrixWorld()
}
