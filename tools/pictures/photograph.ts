import type { Sharp } from 'sharp'

import { Studio } from '../../engine/darkroom/Studio'
import { asSharp } from '../../engine/darkroom/picture'
import type { Item, Level } from '../../engine/plan/types'
import { levelCameraAt, toScene, type CameraView, type Triple } from '../../engine/rays/view'
import { loadProducts } from '../../sandbox/data/catalog'
import type { Wanted } from '../../sandbox/data/shots'

export interface Quality {
  width: number
  /** Rays for each pixel; must be a power of two. */
  samples: number
}
export interface Photograph {
  picture: Sharp
  /** The number of the item that each pixel shows, counted from 1. */
  ids: ArrayLike<number>
  width: number
  height: number
  items: Item[]
}

/** Height divided by width for each shape of picture. */
const formats = { wide: 1067 / 1600, tall: 1.5, square: 1, around: 0.5 }
export type Shot = Wanted['shot']

/** Takes a picture in the way in which the services take ordered ones, and returns which thing each pixel shows. */
export async function photograph({ doc, camera, outside }: Shot, { width, samples }: Quality): Promise<Photograph> {
  const level = lit(doc.levels[0])
  const height = Math.round(width * formats[camera.shape])
  const [x, y, z] = camera.eye
  const eye = { x: x * 1000, y: y * 1000, z: z * 1000 }
  const threads = Number(process.env.THREADS ?? 3)
  const means = { threads, textureSize: 2048, detail: 'photo' as const }
  const studio = new Studio(level, [eye], { shapes: shapes(), backplate: outside }, means)
  try {
    const view = levelCamera(camera, width / height)
    const photo = await studio.photograph({ eye: toScene(eye), ...view }, { width, height, samples })
    return { picture: asSharp(photo).removeAlpha(), ids: photo.owners, width, height, items: level.items }
  } finally {
    await studio.end()
  }
}

/** The shapes of all catalog products, by their ids. */
export const shapes = () => Object.fromEntries(loadProducts().map(({ productID, shape }) => [productID, shape]))

/** A level with its lamps on, as in every photograph, also by day. */
export const lit = (level: Level): Level => ({ ...level, items: level.items.map(item => ({ ...item, lightOn: true })) })

/** A level camera with the angle of the lens. */
function levelCamera({ eye, at, lens, shape }: Shot['camera'], aspect: number): Pick<CameraView, 'ahead' | 'edges'> {
  const [from, to] = [eye, at].map(([x, y, z]): Triple => [x, z, y])
  const fov = (Math.atan(18 / lens / aspect) * 360) / Math.PI
  const { ahead, edges } = levelCameraAt(from, to, fov, aspect)
  return shape === 'around' ? { ahead: [ahead[0], 0, ahead[2]] } : { ahead, edges }
}
