import { expect, it } from 'vitest'

import type { Answer, Person } from './people'
import { everybody, people, world } from './people'
import type { Endpoint } from './requests'
import { askAs, begin, endpoints, homes, marks } from './requests'

// Asks for everything that the services offer, as people with different rights, and compares what they get with the
// records beside this file. Whoever changes that on purpose runs `npx vitest run records/ -u`, and reads the difference.

type Json = null | boolean | number | string | Json[] | { [name: string]: Json }
const jsonIn = (text: string): Json => (/^[[{]/.test(text) ? (JSON.parse(text) as Json) : text)
const fieldsOf = (value: Json): Record<string, Json> =>
  Array.isArray(value) ? { entries: value } : typeof value === 'object' ? (value ?? {}) : {}

/** Whose something is, by the fields that tell it. */
const ownerIn = (name: string, value: Json) =>
  /^(user|owner|guest)_?id$/i.test(name) && everybody.find(person => people[person].id === Number(value))

function grouped<Entry>(entries: readonly Entry[], nameOf: (entry: Entry) => string): [string, Entry[]][] {
  const groups = new Map<string, Entry[]>()
  for (const entry of entries) groups.set(nameOf(entry), [...(groups.get(nameOf(entry)) ?? []), entry])
  return [...groups]
}

// ---- Who may do what ----

/** What an answer says: how long its lists are, its numbers, whose it is, and what of Emma's home is in it. */
function contentOf(text: string): string[] {
  const told = Object.entries(fieldsOf(jsonIn(text))).flatMap(([name, value]) => {
    const owner = ownerIn(name, value)
    if (owner) return [`of the ${owner}`]
    if (/id$|views|revision/i.test(name)) return []
    const content = Array.isArray(value) ? value.length : value
    return content === true ? [name] : typeof content === 'number' && content ? [`${name} ${content}`] : []
  })
  return [...told, ...Object.keys(marks).filter(name => text.includes(marks[name]))]
}

/** Who gets which answer, beginning with those who get what they asked for. */
function whoGets(answers: ReadonlyMap<Person, Answer>): string {
  const told = [...answers].reverse().map(([person, { status, text }]) => ({
    person,
    status,
    answer: status < 300 ? [status, contentOf(text).join(', ')].join(' ').trim() : String(status),
  }))
  const groups = grouped(
    told.sort((a, b) => Number(a.status >= 400) - Number(b.status >= 400)),
    ({ answer }) => answer,
  )
  return groups
    .map(([answer, all], i) => {
      const names = all.map(({ person }) => person).join(', ')
      return `${groups.length === 1 ? 'everybody' : i && all.length > 2 ? 'others' : names}: ${answer}`
    })
    .join('; ')
}

/** Who changed something with each request, the most entitled last. */
const changes = new Map<Endpoint, Person[]>()

it('everybody gets what they may, and nothing else', async () => {
  const lines: string[] = []
  const asked = new Set<string>()
  for (const endpoint of endpoints) {
    const { name, service, method } = endpoint
    // Looking at photographs takes long, and has nothing to do with homes.
    const isAboutHomes = service !== 'ai'
    const rows: string[] = []
    for (const isPrivate of isAboutHomes ? [false, true] : [false]) {
      begin(isPrivate)
      const answers = new Map<Person, Answer>()
      for (const person of isAboutHomes ? everybody : (['nobody', 'owner'] as const)) {
        const answer = await askAs(person, endpoint)
        answers.set(person, answer)
        if (answer.status >= 400) continue
        asked.add(name)
        if (method === 'GET') continue
        // The next one finds everything as it was.
        begin(isPrivate)
        if (isAboutHomes && !isPrivate) changes.set(endpoint, [...(changes.get(endpoint) ?? []), person])
      }
      rows.push(whoGets(answers))
    }
    const [open, hidden = open] = rows
    lines.push(`${endpoint.isNoahs ? '   by way of Noah’s' : name + endpoint.query}  ${open}`)
    if (hidden !== open) lines.push(`   if private  ${hidden}`)
  }
  await expect(`${lines.join('\n')}\n`).toMatchFileSnapshot('rights.txt')
  const unasked = endpoints.map(({ name }) => name).filter(name => !asked.has(name))
  expect(unasked, 'Nobody gets these: requests.ts has to ask for them in the right way').toEqual([])
})

// ---- What is kept of it, and who sees it ----

/** Whose something new is, and in which home. */
const whose = (entry: Json) =>
  Object.entries(fieldsOf(entry))
    .flatMap(([name, value]) => {
      const owner = ownerIn(name, value)
      const home = name === 'projectID' && homes[String(value)]
      return owner ? ` of the ${owner}` : home ? ` in ${home}` : []
    })
    .join('')

const keyOf = (entry: Json, i: number) => {
  const { id, projectID, uuid, userId, uri, email } = fieldsOf(entry)
  return id ?? projectID ?? uuid ?? uri ?? email ?? userId ?? i
}
const isShort = (value: Json | undefined) =>
  typeof value === 'boolean' ||
  (typeof value === 'number' && value < 10_000) ||
  (typeof value === 'string' && /^[a-z ]{1,20}$/i.test(value))

/** The names of what differs in the records, and how, if that can be said in a word. */
function differences(name: string, before: Json | undefined, after: Json | undefined): string[] {
  if (JSON.stringify(before) === JSON.stringify(after)) return []
  if (Array.isArray(before) && Array.isArray(after)) {
    const former = new Map(before.map((entry, i) => [keyOf(entry, i), entry]))
    const found = after.flatMap((entry, i) => {
      const known = former.get(keyOf(entry, i))
      former.delete(keyOf(entry, i))
      return known === undefined ? [`new ${name}${whose(entry)}`] : differences(name, known, entry)
    })
    return former.size ? [...found, `${name} −${former.size}`] : found
  }
  // Plans differ in hundreds of places.
  if (before && after && typeof before === 'object' && typeof after === 'object' && !/plan|metadata$/i.test(name)) {
    const [old, now] = [fieldsOf(before), fieldsOf(after)]
    return Object.keys({ ...old, ...now }).flatMap(field =>
      differences(name ? `${name}.${field}` : field, old[field], now[field]),
    )
  }
  return [isShort(before) && isShort(after) ? `${name} ${String(before)}→${String(after)}` : name]
}

/** The records, without the sessions and the count of those who have looked at something. */
const stored = () =>
  JSON.stringify({ ...world.data, openid: {}, lastId: 0 }, (name, value: unknown) => (/views$/i.test(name) ? 0 : value))

const readers = ['with link', 'invited', 'guest', 'owner'] as const
/** The catalog is the same for everybody, whatever they do. */
const pages = endpoints
  .filter(({ method, path }) => method === 'GET' && !/^\/3\/|brand|tags|related|pages|package|\.js$/.test(path))
  .filter(({ name }, i, all) => all.findIndex(other => other.name === name) === i)

async function look() {
  const seen = []
  for (const page of pages)
    for (const reader of readers) seen.push({ page: page.path, reader, ...(await askAs(reader, page)) })
  return seen
}
type Seen = Awaited<ReturnType<typeof look>>

/** Who sees something else than before, and where. */
function seenBy(before: Seen, after: Seen): string[] {
  const isCounted = (text: string) => text.replace(/"\w*views":\d+/gi, '')
  const changed = after.flatMap(({ page, reader, status, text }, i) => {
    const isLost = status >= 400 && before[i].status < 400
    const isSame = status === before[i].status && isCounted(text) === isCounted(before[i].text)
    return isSame ? [] : [{ page, reader, verb: isLost ? 'lost to' : 'seen by' }]
  })
  const alike = grouped(changed, ({ page, verb }) => `${verb} ${page}`).map(([, all]) => {
    const names = all.length === readers.length ? 'everybody' : all.map(({ reader }) => reader).join(', ')
    return { page: all[0].page, who: `${all[0].verb} ${names}` }
  })
  return grouped(alike, ({ who }) => who).map(([who, all]) => `${who}: ${all.map(({ page }) => page).join(' ')}`)
}

it('what somebody changes is kept where it belongs, and seen by those whom it concerns', async () => {
  begin()
  const before = await look()
  const untouched = stored()
  const found: { name: string; person: Person; lines: string }[] = []
  // With what isn't somebody else's, everybody does the same.
  const acts = [...changes].flatMap(([endpoint, all]) =>
    all.slice(endpoint.path.includes(':') ? -2 : -1).map(person => ({ endpoint, person })),
  )
  for (const { endpoint, person } of acts) {
    begin()
    await askAs(person, endpoint)
    const once = stored()
    if (once === untouched) continue
    const after = await look()
    const again = await askAs(person, endpoint)
    const twice = stored()
    const kept = grouped(differences('', jsonIn(untouched), jsonIn(once)), name => name)
    const second =
      again.status >= 400
        ? `${again.status}`
        : twice === once
          ? 'nothing more'
          : twice === untouched
            ? 'takes it back'
            : 'once more'
    const lines = [
      kept.map(([name, { length }]) => (length > 1 ? `${length} × ${name}` : name)).join(', '),
      ...seenBy(before, after),
      `a second time: ${second}`,
    ]
    const name = endpoint.isNoahs ? `${endpoint.name} by way of Noah’s` : endpoint.name
    found.push({ name, person, lines: lines.map(line => `   ${line}\n`).join('') })
  }
  const text = grouped(found, ({ name, lines }) => name + lines).map(([, all]) => {
    const [{ name, lines }] = all
    return `${name}  ${all.map(({ person }) => person).join(', ')}\n${lines}`
  })
  await expect(text.join('')).toMatchFileSnapshot('effects.txt')
})
