import type { Material } from 'three'

/** Few enough to be kept, too many to be told apart while something moves. */
const steps = 10

const known = new WeakMap<Material, { version: number; copies: Map<number, Material> }>()

/** The same material, so far there: 0 can't be seen, 1 is nearly whole. */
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
    // These two don't come along.
    copy.onBeforeCompile = material.onBeforeCompile
    copy.customProgramCacheKey = material.customProgramCacheKey
    held.copies.set(step, copy)
  }
  return copy
}
