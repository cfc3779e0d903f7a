import { kind, length } from '../kind'
import type { Detail, Kind, Part } from '../types'

/** A thing that a user modelled: the finest form, and lighter ones for when it is seen from further away. */
export type BroughtModel = Record<Detail, Part[]>

const models = new Map<string, BroughtModel>()

/** Each process that draws users' models has to be given them. */
export const bringModel = (name: string, model: BroughtModel) => void models.set(name, model)
export const broughtModel = (name: string): BroughtModel | undefined => models.get(name)

/** Stands for a model that isn't there. */
const box = kind(
  'uploaded',
  ['Own model', 'Modèle personnel', 'Modelo propio', 'Eigenes Modell', 'Modelo próprio'],
  'floor',
  { width: length(600, 10, 20_000), depth: length(600, 10, 20_000), height: length(750, 10, 20_000) },
  ({ width, depth, height }, piece) => piece.block('#c9c5be', [width, height, depth], [0, 0, 0]),
)

/** The value `model` names it. */
export const uploaded: Kind = {
  ...box,
  build(values, detail) {
    const model = models.get(String(values.model))
    return model ? { parts: model[detail], lights: [] } : box.build(values, detail)
  },
}
