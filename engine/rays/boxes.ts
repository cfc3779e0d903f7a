import type { MeshBVH } from 'three-mesh-bvh'

import { shared } from './shared'

/** Numbers of a box that holds four others, and of a block of four triangles. */
const boxLength = 32
const blockLength = 40
/** Triangles that a leaf may name: eight blocks. */
const mostInLeaf = 32

/**
 * Turns a tree of pairs into one whose boxes hold four others, so that rays.wasm tests four at a time. A box takes 32
 * numbers: low x of the four, low y, low z, high x, high y, high z, and which they are: from 0 on a box, below that
 * ~(first block × 8 + further blocks). A block takes 40: the triangles' corners and edges, each number of the four side
 * by side, and which triangles they are.
 */
export function widened(pairs: MeshBVH, triangles: Float32Array): { tree: Float32Array; blocksAt: number } {
  // A new level is empty, and its tree still has a box.
  const most = Math.max(1, (triangles.length / 9) * 2)
  const bounds = new Float32Array(most * 6)
  // As the tree is walked, the first half of a box follows it at once, the second somewhere later.
  const second = new Int32Array(most)
  const leaves = new Int32Array(most * 2)
  const above: number[] = []
  let nodes = 0
  pairs.traverse((depth, isLeaf, box, from, count) => {
    for (let k = 0; k < 6; k++) bounds[nodes * 6 + k] = box[k]
    if (isLeaf) leaves.set([from, count], nodes * 2)
    if (depth && above[depth - 1] !== nodes - 1) second[above[depth - 1]] = nodes
    above[depth] = nodes++
  })

  // Half as many boxes as pairs, and some for leaves that are too large.
  const blocksAt = Math.ceil(nodes / 2 + triangles.length / 9 / 8 + 1) * boxLength
  const length = blocksAt + (nodes + Math.ceil(triangles.length / 36)) * blockLength
  const tree = shared.floats(length)
  const links = new Int32Array(tree.buffer)
  let boxes = 0
  let blocks = 0

  const isLeaf = (n: number) => leaves[n * 2 + 1] > 0
  const halves = (n: number) => [n + 1, second[n]]
  const surface = (n: number) => {
    const [x, y, z] = [0, 1, 2].map(k => bounds[n * 6 + 3 + k] - bounds[n * 6 + k])
    return x * y + y * z + z * x
  }
  const addBox = (children: readonly { bounds: number; add: () => number }[]) => {
    const own = boxes++ * boxLength
    for (let k = 0; k < 4; k++)
      for (let c = 0; c < 6; c++)
        tree[own + c * 4 + k] = k < children.length ? bounds[children[k].bounds * 6 + c] : c < 3 ? Infinity : -Infinity
    // A ray without a direction meets every box: even those that aren't there must lead to an end.
    links.fill(-1, own + 24, own + 28)
    children.forEach((child, k) => {
      links[own + 24 + k] = child.add()
    })
    return own / boxLength
  }
  const addLeaf = (n: number, from = leaves[n * 2], count = leaves[n * 2 + 1]): number => {
    if (count > mostInLeaf) {
      // Many triangles in one place cannot be parted by where they lie.
      const part = Math.ceil(count / 4)
      const starts = [0, 1, 2, 3].map(k => k * part).filter(start => start < count)
      return addBox(
        starts.map(start => ({ bounds: n, add: () => addLeaf(n, from + start, Math.min(part, count - start)) })),
      )
    }
    const first = blocks
    for (let i = 0; i < count; i += 4) {
      const to = blocksAt + blocks++ * blockLength
      for (let k = 0; k < Math.min(4, count - i); k++) {
        for (let c = 0; c < 9; c++) tree[to + c * 4 + k] = triangles[(from + i + k) * 9 + c]
        links[to + 36 + k] = from + i + k
      }
    }
    return ~(first * 8 + blocks - first - 1)
  }
  const add = (n: number): number => {
    const children = isLeaf(n) ? [n] : halves(n)
    for (;;) {
      const largest = children.filter(child => !isLeaf(child)).sort((a, b) => surface(b) - surface(a))[0]
      if (largest === undefined || children.length === 4) break
      children.splice(children.indexOf(largest), 1, ...halves(largest))
    }
    return addBox(children.map(child => ({ bounds: child, add: () => (isLeaf(child) ? addLeaf(child) : add(child)) })))
  }
  if (triangles.length) add(0)
  else addBox([])
  return { tree: tree.subarray(0, blocksAt + Math.max(1, blocks) * blockLength), blocksAt }
}
