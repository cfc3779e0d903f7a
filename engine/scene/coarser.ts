import { BufferAttribute, BufferGeometry, Vector3 } from 'three'

/** A thing's longest side is divided into this many parts: details smaller than one melt into their neighbours. */
const parts = 9

/**
 * Simplifies a shape that fills only a few pixels: corners that lie close together become one, and triangles without an
 * area are removed.
 */
export function coarser(geometry: BufferGeometry): BufferGeometry {
  const position = geometry.getAttribute('position')
  const normal = geometry.getAttribute('normal')
  const color = geometry.getAttribute('color')
  const index = geometry.getIndex()
  geometry.computeBoundingBox()
  const box = geometry.boundingBox
  if (!index || !box) return geometry
  const size = box.getSize(new Vector3())
  const cell = Math.max(size.x, size.y, size.z) / parts

  const places = new Map<string, { x: number; y: number; z: number; count: number }>()
  const corners = new Map<
    string,
    { at: { x: number; y: number; z: number; count: number }; first: number; id: number }
  >()
  const cornerOf = Array.from({ length: position.count }, (_, i) => {
    const [x, y, z] = [position.getX(i), position.getY(i), position.getZ(i)]
    const place = `${Math.round((x - box.min.x) / cell)} ${Math.round((y - box.min.y) / cell)} ${Math.round((z - box.min.z) / cell)}`
    let at = places.get(place)
    if (!at) places.set(place, (at = { x: 0, y: 0, z: 0, count: 0 }))
    Object.assign(at, { x: at.x + x, y: at.y + y, z: at.z + z, count: at.count + 1 })
    // Faces that look elsewhere, or have another colour, keep corners of their own in the same place.
    const facing = [normal.getX(i), normal.getY(i), normal.getZ(i)].map(Math.round).join(' ')
    const key = `${place} ${facing} ${color.getX(i).toFixed(1)} ${color.getY(i).toFixed(1)} ${color.getZ(i).toFixed(1)}`
    let corner = corners.get(key)
    if (!corner) corners.set(key, (corner = { at, first: i, id: corners.size }))
    return corner
  })

  const kept: number[] = []
  for (let i = 0; i < index.count; i += 3) {
    const [a, b, c] = [0, 1, 2].map(k => cornerOf[index.getX(i + k)])
    if (a.at !== b.at && b.at !== c.at && c.at !== a.at) kept.push(a.id, b.id, c.id)
  }
  const all = [...corners.values()]
  // Front and back of a thin thing have become one in its middle. They part again, or a cooktop would sink into its worktop.
  const apart = size.toArray().map(side => (side < cell / 2 ? side / 2 : 0))
  const result = new BufferGeometry()
  const attribute = (values: number[]) => new BufferAttribute(new Float32Array(values), 3)
  result.setAttribute(
    'position',
    attribute(
      all.flatMap(({ at, first: i }) =>
        [at.x, at.y, at.z].map((sum, k) => sum / at.count + Math.round(normal.getComponent(i, k)) * apart[k]),
      ),
    ),
  )
  result.setAttribute(
    'normal',
    attribute(all.flatMap(({ first: i }) => [normal.getX(i), normal.getY(i), normal.getZ(i)])),
  )
  result.setAttribute('color', attribute(all.flatMap(({ first: i }) => [color.getX(i), color.getY(i), color.getZ(i)])))
  return result.setIndex(kept).toNonIndexed()
}
