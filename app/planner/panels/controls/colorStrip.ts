/** Where the colours of a strip lie: cells of one width, spread from edge to edge. */
export interface Strip {
  cell: number
  /** Left edges of the cells. */
  edges: number[]
}

export function stripOf(width: number, colors: number): Strip {
  const cell = (width / colors) * 0.7
  const gap = colors > 1 ? (width - cell * colors) / (colors - 1) : 0
  return { cell, edges: Array.from({ length: colors }, (_, i) => i * (cell + gap)) }
}

/** The cell whose edge is nearest; of two that are as near, the first. */
export function nearestCell(x: number, edges: readonly number[]): number {
  'worklet'
  let nearest = 0
  for (let i = 1; i < edges.length; i++) if (Math.abs(edges[i] - x) < Math.abs(edges[nearest] - x)) nearest = i
  return nearest
}

/** The CSS colour for a packed 0xRRGGBB. */
export const colorCode = (packed: number): string =>
  `rgba(${(packed & 0xff0000) >> 16},${(packed & 0x00ff00) >> 8},${packed & 0x0000ff},0.7)`
