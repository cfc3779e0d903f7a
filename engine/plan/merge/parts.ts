import { byId, newsOf } from './contents'
import { holdOpenings } from '../edit'
import type { Level, Opening } from '../types'

/**
 * The parts of three versions, the first of which the others were begun from: each part is as it was left by whoever has
 * changed it, and as in the second version where both have.
 */
export function mergeParts<Part extends { id: string }>(
  [base, own, other]: Part[][],
  hasLeft = (_part: Part) => false,
): Part[] {
  const [was, here, there] = [base, own, other].map(byId)
  const left = own.flatMap(part => {
    const [former, now] = [was, there].map(parts => parts.get(part.id))
    const news = former === part ? {} : newsOf(former ?? {}, part)
    if (now) return [{ ...now, ...news }]
    return former && !Object.keys(news).length ? [] : [part]
  })
  return [...left, ...other.filter(part => !here.has(part.id) && (!was.has(part.id) || hasLeft(part)))]
}

type Built = Pick<Level, 'corners' | 'walls' | 'openings'>

/** The openings of all versions, merged where they are: each version measures them along its own walls. */
export function mergeOpenings(walls: Pick<Level, 'corners' | 'walls'>, versions: Built[]): Opening[] {
  const [base, ...changed] = versions.map(level =>
    holdOpenings(level, { ...walls, openings: level.openings }).openings.map(({ wall, at, ...model }) => ({
      ...model,
      place: { wall, at },
    })),
  )
  const former = byId(base)
  // Measured from another end, a door that nobody has moved is off by a trifle.
  const settled = <Placed extends (typeof base)[number]>(opening: Placed): Placed => {
    const { place = opening.place } = former.get(opening.id) ?? {}
    return Math.abs(place.at - opening.place.at) < 0.01
      ? { ...opening, place: { ...opening.place, at: place.at } }
      : opening
  }
  // The fields keep their order, as rooms are compared by their text.
  const stored = byId(versions.flatMap(level => level.openings))
  return mergeParts([base, ...changed.map(openings => openings.map(settled))]).map(({ place, ...model }) => ({
    ...stored.get(model.id),
    ...model,
    ...place,
  }))
}
