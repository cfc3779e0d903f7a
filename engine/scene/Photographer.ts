import { PerspectiveCamera } from 'three'

import { nearOf } from './Eye'
import { Average } from './Stage'
import type { Parts, Sight } from './parts'
import { toScene } from './points'
import type { Shot } from '../view'

/** From this many samples on, a picture shows things in all their detail. */
const photoSamples = 16

/** A plain frame has jagged edges: a small picture is drawn larger and then shrunk. */
const enlarged = 3
const widest = 1920

/** Takes pictures from any place with a camera of its own. From below the ceilings it shows a room. */
export class Photographer {
  constructor(private readonly parts: Parts) {}

  photograph({ width, height, samples, isAwaited, view: { eye, sight }, fov }: Shot): Promise<string> {
    const { frames, house, stage } = this.parts
    return frames.lend(async () => {
      await house.surfaces.painted()
      const isInside = !!house.level && eye.z < house.level.height
      const camera = new PerspectiveCamera(fov, width / height, nearOf(eye.z / 1000, isInside), 900)
      camera.position.copy(toScene(eye))
      camera.lookAt(toScene(sight))
      const from = { camera, isInside, seesThroughWalls: true }
      house.lookFrom(from)
      // Without a graphics chip, an average takes longer than anybody waits.
      if (isAwaited && stage.isSoftware) return this.plainly(from, width, height)
      house.prepare(from, height, samples >= photoSamples ? 'photo' : 'fine')
      const average = new Average(stage, width, height)
      for (let i = 0; i < samples; i++) {
        average.add(camera)
        // Lets the page answer fingers between two samples.
        do await new Promise(resolve => setTimeout(resolve))
        while (!stage.isReady)
      }
      stage.resize(width, height, 1)
      average.draw()
      average.dispose()
      return stage.renderer.domElement.toDataURL('image/jpeg', 0.92)
    })
  }

  private plainly(from: Sight, width: number, height: number): string {
    const { house, stage } = this.parts
    const times = Math.max(1, Math.min(enlarged, widest / width))
    stage.resize(width * times, height * times, 1)
    house.prepare(from, height * times, 'plain')
    stage.draw(from.camera)
    const canvas = document.createElement('canvas')
    Object.assign(canvas, { width, height })
    const context = canvas.getContext('2d')
    if (!context) throw new Error('No canvas')
    context.imageSmoothingQuality = 'high'
    context.drawImage(stage.renderer.domElement, 0, 0, width, height)
    return canvas.toDataURL('image/jpeg', 0.92)
  }
}
