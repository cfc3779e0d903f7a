import { kind, length } from '../kind'
import type { Detail, Kind, Part } from '../types'

/** A thing that a user modelled: the finest form, and lighter ones for when it is seen from further away. */
export type BroughtModel = Record<Detail, Part[]>

const models = new Map<string, BroughtModel>()

/** Gives a process the model of a user's product: each process that draws it needs it. */
export const bringModel = (name: string, model: BroughtModel) => void models.set(name, model)
export const broughtModel = (name: string): BroughtModel | undefined => models.get(name)

/** A plain box that stands for a model that isn't loaded, or can't be read. */
const box = kind(
  'uploaded',
  ['Own model', 'Modèle personnel', 'Modelo propio', 'Eigenes Modell', 'Modelo próprio'],
  'floor',
  { width: length(600, 10, 20_000), depth: length(600, 10, 20_000), height: length(750, 10, 20_000) },
  ({ width, depth, height }, piece) => piece.block('#c9c5be', [width, height, depth], [0, 0, 0]),
)

/** A product that a user made of a 3D file: the value `model` names the file's model. */
export const uploaded: Kind = {
  ...box,
  build(values, detail) {
    const model = models.get(String(values.model))
    return model ? { parts: model[detail], lights: [] } : box.build(values, detail)
  },
}
