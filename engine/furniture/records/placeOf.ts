import { rangeOf } from '../modelFile/rangeOf'

export const cm = (metres: number) => Math.round(metres * 100 + 0.01) || 0

/**
 * How large something is, where it begins, and where most of it lies: a quadratic mean, which also tells of things that
 * change places on both sides of the middle. In centimetres.
 */
export function placeOf(lists: readonly ArrayLike<number>[]): string {
  const { min, max } = rangeOf(lists)
  const squares = [0, 0, 0]
  for (const list of lists) for (let i = 0; i < list.length; i++) squares[i % 3] += (list[i] - min[i % 3]) ** 2
  const count = lists.reduce((sum, { length }) => sum + length / 3, 0)
  const [size, most] = [
    max.map((end, axis) => end - min[axis]),
    squares.map((sum, i) => min[i] + Math.sqrt(sum / count)),
  ]
  return `${size.map(cm).join('×')} from ${min.map(cm).join(' ')}, most at ${most.map(cm).join(' ')}`
}

/** What differs from what was said before. */
export const newIn = (
  places: ReadonlyMap<string, string>,
  before: ReadonlyMap<string, string> = new Map(),
): string[] => [
  ...[...places].flatMap(([name, place]) => (before.get(name) === place ? [] : `${name} ${place}`)),
  ...[...before.keys()].flatMap(name => (places.has(name) ? [] : `no ${name}`)),
]
