import { expect, it } from 'vitest'

import { cm, newIn, placeOf } from './placeOf'
import { kinds } from '../kinds'
import type { Detail, Kind, Parameter, ShapeValues } from '../types'

/** What each piece of furniture is built of, and what its user changes about it: in kinds.txt, in centimetres. */

/** Each material that one can choose has a colour of its own, by which it is found again. */
const tint = (i: number) => `#00000${i + 1}`
const isMaterial = ({ type }: Parameter) => type === 'material'
const materialsOf = ({ parameters }: Kind): ShapeValues =>
  Object.fromEntries(
    parameters.filter(isMaterial).map(({ id, default: own }, i) => {
      const [name] = String(own).split(' ')
      return [id, name.startsWith('#') ? tint(i) : `${name} ${tint(i)}`]
    }),
  )

/** What lies on a piece isn't said again with each of its styles. */
const bare: ShapeValues = { cushions: false, throw: false }

/** The places of all materials and lights, by their names. */
function builtOf(kind: Kind, values: ShapeValues, detail: Detail): Map<string, string> {
  const chosen = kind.parameters.filter(isMaterial)
  const { parts, lights } = kind.build({ ...materialsOf(kind), ...bare, ...values }, detail)
  const groups = new Map<string, Float32Array[]>()
  for (const { positions, material } of parts) {
    const { color, key, glow } = material
    const name = `${chosen[color - 1]?.id ?? key}${glow ? ' that shines' : ''}`
    groups.set(name, [...(groups.get(name) ?? []), positions])
  }
  return new Map([
    ...[...groups].map(([name, own]) => [name, placeOf(own)] as const),
    ...lights.map(({ x, y, z, watt }, i) => [`light ${i + 1}`, `${watt} W at ${[x, y, z].map(cm).join(' ')}`] as const),
  ])
}

/** What else a user can choose: each style and switch alone, and then all sizes, numbers and switches together. */
function choicesIn({ parameters }: Kind): [name: string, ShapeValues, Detail][] {
  const more: ShapeValues = {}
  const alone = parameters.flatMap((p, i): [string, ShapeValues, Detail][] => {
    if (p.type === 'choice')
      return p.options.slice(1).map(({ value }) => [`${p.id} ${value}`, { [p.id]: value }, 'planner'])
    if (p.type === 'length') more[p.id] = p.default + 50 * (i + 1)
    if (p.type === 'integer') more[p.id] = p.default === p.max ? p.min : p.default + 1
    if (p.type !== 'boolean') return []
    more[p.id] = true
    const isOn = !(bare[p.id] ?? p.default)
    return [[`${p.id} ${isOn ? 'on' : 'off'}`, { [p.id]: isOn }, 'planner']]
  })
  return [...alone, ['larger', more, 'far']]
}

it('builds of each kind what is written down', async () => {
  const lines = Object.values(kinds).flatMap(kind => {
    const own = { planner: builtOf(kind, {}, 'planner'), far: builtOf(kind, {}, 'far'), photo: undefined }
    return [
      `${kind.id} (${kind.place}): ${newIn(own.planner).join('; ')}`,
      ...choicesIn(kind).map(
        ([name, values, detail]) => `   ${name}: ${newIn(builtOf(kind, values, detail), own[detail]).join('; ')}`,
      ),
    ]
  })
  await expect(`${lines.join('\n')}\n`).toMatchFileSnapshot('kinds.txt')
})
