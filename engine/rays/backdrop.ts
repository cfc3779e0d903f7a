import type { Triple } from './view'
import { material } from '../furniture/materials'
import { eyes } from '../furniture/textures/views'
import type { Part } from '../furniture/types'
import { places, type BackplateId, type Surrounds } from '../plan/order'

/** Plain ones, as their pictures on the cards show them; `transparent` is cut out at the end. */
export const plainColors: Record<Exclude<BackplateId, Surrounds>, { above: number; below: number }> = {
  black: { above: 0x000000, below: 0x000000 },
  white: { above: 0xffffff, below: 0xffffff },
  grey: { above: 0x808080, below: 0x808080 },
  gradient_white_grey: { above: 0xffffff, below: 0x808080 },
  transparent: { above: 0xffffff, below: 0xffffff },
}

export const isPlace = (backplate: BackplateId): backplate is Surrounds => places.some(place => place === backplate)

/** It is dusk there at any hour, and the picture is as dark as that. */
export const duskLight: Triple = [1, 1, 1]

/** How high above the floor the horizon of the surroundings lies (m): over most window sills. */
export const horizon = 1.6

/** The distance from the corners of a house to its surroundings (m). */
export const distance = 6

/**
 * The surroundings of the house, out of focus: one picture all around, mirrored from quarter to quarter so that it has
 * no seam. It is mirrored behind the corners of rooms, where no window looks straight.
 */
export function surroundings(place: Surrounds, [x, z]: [number, number], radius: number): Part {
  const steps = 48
  const height = radius * 0.77
  const ground = horizon - height * (1 - eyes)
  const top = ground + height
  // Above the picture its upper edge goes on, which is plain sky; below it, its ground up to the house.
  const rows: [away: number, y: number, v: number][] = [
    [0, ground, 0.12],
    [radius, ground, 0.01],
    [radius, top, 0.99],
    [radius, radius * 5, 0.99],
    [0, radius * 5, 0.99],
  ]
  const positions: number[] = []
  const normals: number[] = []
  const uvs: number[] = []
  const indices: number[] = []
  for (let i = 0; i <= steps; i++) {
    const angle = (i / steps) * Math.PI * 2
    const u = Math.abs((((i / steps) * 4 + 0.5) % 2) - 1)
    for (const [away, y, v] of rows) {
      positions.push(x + Math.cos(angle) * away, y, z + Math.sin(angle) * away)
      normals.push(-Math.cos(angle), 0, -Math.sin(angle))
      uvs.push(0.01 + u * 0.98, v)
    }
    if (i === steps) continue
    for (let row = 0; row < rows.length - 1; row++) {
      const j = i * rows.length + row
      indices.push(j, j + 1, j + rows.length, j + rows.length, j + 1, j + rows.length + 1)
    }
  }
  return {
    positions: new Float32Array(positions),
    normals: new Float32Array(normals),
    uvs: new Float32Array(uvs),
    indices: new Uint32Array(indices),
    material: { ...material(place), key: 'backdrop', texture: place, relief: 0 },
  }
}
