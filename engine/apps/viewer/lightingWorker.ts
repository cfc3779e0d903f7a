import { type Fineness, litThing } from './litThing'
import { build, kinds } from '../../furniture/kinds'
import type { Detail, Part, Standing, ShapeValues } from '../../furniture/types'

/** A thing that is built here, or one whose parts are there. */
export type Subject = { detail: Detail } & (
  { shape: { kind: string; values: ShapeValues } } | { parts: Part[]; place: Standing }
)

const rough: Fineness = { steps: 20, shadow: 80, lampShadow: 192, texture: 128 }
const fine: Fineness = { steps: 36, shadow: 160, lampShadow: 448, texture: 512 }

/** A worker of its own: a sofa takes a second, in which the app must go on moving. */
self.onmessage = ({ data }: MessageEvent<Subject>) => {
  const { parts, place } =
    'parts' in data ? data : { parts: build(data.shape, data.detail).parts, place: kinds[data.shape.kind].place }
  const thing = litThing(parts, place, data.detail === 'photo' ? fine : rough)
  const lists = thing.parts.flatMap(({ positions, normals, uvs, light, indices }) => [
    positions,
    normals,
    uvs,
    light,
    indices,
  ])
  self.postMessage(thing, { transfer: [...new Set(lists.map(({ buffer }) => buffer))] })
}
