import type { Material } from 'three'

/** Steps of transparency: few enough to keep a material for each, and too many to be noticed while something moves. */
const steps = 10

const known = new WeakMap<Material, { version: number; copies: Map<number, Material> }>()

/** A copy of a material that is as transparent as `presence` says: 0 can't be seen, 1 is nearly whole. */
export function veiled<M extends Material>(material: M, presence: number): Material {
  let held = known.get(material)
  // A texture that came in since is missing in older copies.
  if (held?.version !== material.version) {
    for (const copy of held?.copies.values() ?? []) copy.dispose()
    held = { version: material.version, copies: new Map() }
    known.set(material, held)
  }
  const step = Math.round(presence * steps)
  const copy = held.copies.get(step) ?? material.clone()
  if (!held.copies.has(step)) {
    copy.transparent = true
    copy.opacity = (material.opacity * step) / steps
    // `copy` leaves out these two.
    copy.onBeforeCompile = material.onBeforeCompile
    copy.customProgramCacheKey = material.customProgramCacheKey
    held.copies.set(step, copy)
  }
  return copy
}
