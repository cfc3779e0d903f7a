import { BufferAttribute, BufferGeometry, Color, DataTexture, HalfFloatType, LinearFilter, RGBAFormat } from 'three'

import type { Layout, ThingLayout } from '../lightmaps/Layout'
import type { Answer } from '../lightmaps/lightmapWorker'

/**
 * The attribute that says where in the lightmap each corner of a geometry finds its light. Corners of a thing that has
 * one light for each side have -2 there, and then the first of six points, see `ThingLayout`.
 */
export const lightAt = 'lightAt'

/** The lightmap of a home on the graphics chip, and where each thing finds its light in it. */
export class Lightmap {
  readonly picture: DataTexture
  /** How bright it is around the house. */
  readonly surroundings = new Color()
  /** How strongly the shades of lamps shine. */
  glow = 1
  /** How much light the user's camera lets in. */
  exposure = 1
  /** The exposure for a picture of each room, by the room's id. */
  private exposures: ReadonlyMap<string, number> = new Map()

  constructor(readonly layout: Layout) {
    const { width, height } = layout
    this.picture = new DataTexture(new Uint16Array(width * height * 4), width, height, RGBAFormat, HalfFloatType)
    this.picture.magFilter = this.picture.minFilter = LinearFilter
  }

  show({ picture, exposures, surroundings, glow }: Extract<Answer, { kind: 'light' }>) {
    this.picture.image.data = picture
    this.picture.needsUpdate = true
    this.surroundings.fromArray(surroundings)
    this.glow = glow
    if (exposures) this.exposures = exposures
  }

  exposureIn(room = ''): number {
    return this.exposures.get(room) ?? this.exposure
  }

  /**
   * Tells each corner of a geometry where its light is. A thing that has changed since baking, or shows in its simple
   * form, gets its mean light from each side; a new thing gets the home's mean. `part`: which of its solid
   * parts this is, or -1 for what was not baked. Without it, this is the whole thing.
   */
  fit(geometry: BufferGeometry, id: string, part?: number) {
    const thing = this.layout.things.get(id)
    const exact = part === undefined ? thing && joined(thing.parts) : partOf(thing, part)
    const { count } = geometry.getAttribute('position')
    const mean = thing?.mean ?? this.layout.anything
    const places =
      exact?.length === count * 2 ? exact : Float32Array.from({ length: count * 2 }, (_, i) => (i % 2 ? mean : -2))
    geometry.setAttribute(lightAt, new BufferAttribute(places, 2))
    geometry.userData.litBy = this
  }

  /** The same for a geometry that several things share: answers a copy for this thing. */
  fitted(shared: BufferGeometry, id: string, part?: number): BufferGeometry {
    const corners = (partOf(this.layout.things.get(id), part)?.length ?? 0) / 2
    // Flat surfaces are spread out in the picture, and share no corner with others.
    const isApart = corners !== shared.getAttribute('position').count && corners === shared.index?.count
    const own = isApart ? shared.toNonIndexed() : sharing(shared)
    own.userData.isApart = isApart
    this.fit(own, id, part)
    return own
  }

  dispose() {
    this.picture.dispose()
  }
}

const partOf = (thing: ThingLayout | undefined, part: number | undefined): Float32Array | undefined =>
  part === undefined || part < 0 ? undefined : thing?.parts.at(part)

const joined = (parts: readonly Float32Array[]): Float32Array => {
  const all = new Float32Array(parts.reduce((sum, part) => sum + part.length, 0))
  let at = 0
  for (const part of parts) {
    all.set(part, at)
    at += part.length
  }
  return all
}

function sharing(geometry: BufferGeometry): BufferGeometry {
  const own = new BufferGeometry().setIndex(geometry.index)
  for (const [name, attribute] of Object.entries(geometry.attributes)) own.setAttribute(name, attribute)
  return own
}

/** Frees a geometry that `fitted` made, without what it shares with others. */
export function release(own: BufferGeometry) {
  if (!own.userData.litBy) return
  if (!own.userData.isApart) {
    for (const name of Object.keys(own.attributes)) if (name !== lightAt) own.deleteAttribute(name)
    own.setIndex(null)
  }
  own.dispose()
}
