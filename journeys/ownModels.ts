import { build } from '../sandbox/furniture/kinds'
import { writeModel } from '../sandbox/furniture/modelFile/writeModel'

const partsOf = (kind: string) => build({ kind, values: {} }, 'planner').parts

/** A chair that somebody modelled. */
export const glb = () => {
  const parts = partsOf('chair').map(part => ({ ...part, material: { ...part.material, texture: undefined } }))
  return Buffer.from(writeModel({ model: { photo: parts, planner: parts, far: parts }, pictures: new Map() }))
}
