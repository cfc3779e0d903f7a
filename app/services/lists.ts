/** Values that both lists contain, each once, in the order of the first. */
export function intersect<Value>(a: readonly Value[], b: readonly Value[]): Value[] {
  const others = new Set(b)
  return [...new Set(a)].filter(value => others.has(value))
}

/** A shuffled copy, in which all orders are equally likely. */
export function shuffleArray<Value>(list: readonly Value[] | null | undefined): Value[] {
  const shuffled = [...(list ?? [])]
  for (let last = shuffled.length - 1; last > 0; last--) {
    const drawn = Math.floor(Math.random() * (last + 1))
    ;[shuffled[last], shuffled[drawn]] = [shuffled[drawn], shuffled[last]]
  }
  return shuffled
}
