import { isDeepStrictEqual } from 'node:util'
import { expect, it } from 'vitest'

import type { Answer, Person } from './people'
import { everybody, people, world } from './people'
import type { Endpoint } from './requests'
import { asked, askAs, begin, choices, endpoints, homes, marks, saidIn } from './requests'
import { summary } from './summary'

/**
 * Who may do what: in rights.txt stands for each endpoint of the services what people with different rights get, what
 * their request changes, and where the records keep what it said, if not under the same name.
 */

type Json = null | boolean | number | string | Json[] | { [name: string]: Json }
const fieldsOf = (value: Json | undefined): Record<string, Json> =>
  Array.isArray(value) ? { entries: value } : typeof value === 'object' ? (value ?? {}) : {}

/** Whose something is, by the fields that tell it. */
const ownerIn = (name: string, value: Json) =>
  /^(user|owner|guest)_?id$/i.test(name) &&
  everybody.findLast(person => person !== 'nobody' && people[person].id === Number(value))

function grouped<Entry>(entries: readonly Entry[], nameOf: (entry: Entry) => string): [string, Entry[]][] {
  const groups = new Map<string, Entry[]>()
  for (const entry of entries) groups.set(nameOf(entry), [...(groups.get(nameOf(entry)) ?? []), entry])
  return [...groups]
}

// ---- What people get ----

/** What an answer says: how long its lists are, its numbers, whose it is, and what of Emma's home is in it. */
function contentOf(text: string): string {
  const body = /^[[{]/.test(text) ? (JSON.parse(text) as Json) : listsOf(text)
  const told = Object.entries(fieldsOf(body)).flatMap(([name, value]) => {
    const owner = ownerIn(name, value)
    if (owner) return [`of the ${owner}`]
    if (/id$|views|revision/i.test(name)) return []
    const content = Array.isArray(value) ? value.length : value
    const order = Array.isArray(value) && value.length ? ends(value) : ''
    return content === true ? [name] : typeof content === 'number' && content ? [`${name} ${content}${order}`] : []
  })
  return [...told, ...Object.keys(marks).filter(name => text.includes(marks[name]))].join(', ')
}

/** The names of a list's first and last entries, or their numbers, tell in which order it is. */
function ends(list: Json[]): string {
  const [first, last] = [list[0], list[list.length - 1]].map(entry => {
    const { projectName, name, title, id } = fieldsOf(entry)
    const found = projectName ?? name ?? title
    return typeof found === 'string' ? `“${found}”` : list.length > 1 && /^\d+$/.test(String(id)) ? String(id) : ''
  })
  return first && (list.length > 1 ? ` from ${first} to ${last}` : ` ${first}`)
}

/** The lists of a page of the community: its posts, the longest list of comments on one, messages, and where it leads. */
function listsOf(page: string): Json {
  const shown = (part: string, kind: string) =>
    [...part.matchAll(new RegExp(`class="${kind}\\b[^]*?<(?:h2|p)[^>]*>([^<]*)`, 'g'))].map(([, title]) => ({ title }))
  const comments = page.split('<article').map(post => shown(post, 'comment'))
  return {
    posts: shown(page, 'post'),
    comments: comments.sort((a, b) => b.length - a.length)[0],
    messages: shown(page, 'message'),
    links: [...page.matchAll(/<a [^>]*>([^<]*)/g)].map(([, title]) => ({ title })),
    forms: [...page.matchAll(/<form .*?aria-label="([^"]*)/g)].map(([, title]) => ({ title })),
  }
}

/** Who gets which answer, beginning with those who get what they asked for. */
function whoGets(answers: ReadonlyMap<Person, Answer>): string {
  const told = [...answers].map(([person, { status, text }]) => ({
    person,
    status,
    answer: status < 300 ? `${status} ${contentOf(text)}`.trim() : String(status),
  }))
  const inOrder = told.sort((a, b) => Number(a.status >= 400) - Number(b.status >= 400))
  const groups = grouped(inOrder, ({ answer }) => answer)
  const large = groups.slice(1).filter(([, all]) => all.length > 2)
  const [others] = large.sort(([, a], [, b]) => b.length - a.length)
  return groups
    .map(([answer, all]) => {
      const names = all.map(({ person }) => person)
      const isKnown = names.length === everybody.length - 1 && !names.includes('nobody')
      const who = isKnown ? 'everybody signed in' : all === others?.[1] ? 'others' : names.join(', ')
      return `${groups.length === 1 ? 'everybody' : who}: ${answer}`
    })
    .join('; ')
}

// ---- What they change ----

/** Whose something new is, and in which home. */
const whose = (entry: Json) =>
  Object.entries(fieldsOf(entry))
    .map(([name, value]) => {
      const owner = ownerIn(name, value)
      const home = name === 'projectID' && homes[String(value)]
      return owner ? ` of the ${owner}` : home ? ` in ${home}` : ''
    })
    .join('')

const keyOf = (entry: Json, i: number) => {
  if (typeof entry !== 'object') return entry
  const { id, projectID, uuid, userId, uri, email, date } = fieldsOf(entry)
  return id ?? projectID ?? uuid ?? uri ?? email ?? date ?? userId ?? i
}
const isShort = (value: Json | undefined) =>
  typeof value === 'boolean' ||
  (typeof value === 'number' && value < 10_000) ||
  (typeof value === 'string' && /^[a-z ]{1,20}$/i.test(value))

/** What is true of something new, and what it has of a few choices, unless it came with others of its kind. */
function settingsIn(entry: Json, isAlone: boolean): string[] {
  if (!entry || typeof entry !== 'object' || Array.isArray(entry)) return []
  return Object.entries(entry).flatMap(([name, value]) => {
    const isChoice = isAlone && /^(offerId|quality|availability|\w*status|\w*type\w*ID)$/i.test(name)
    return value === true ? name : isChoice ? `${name} ${String(value)}` : settingsIn(value, isAlone)
  })
}

/** The names of what differs in the records, and how, if that can be said in a word. */
function differences(name: string, before: Json | undefined, after: Json | undefined): string[] {
  if (isDeepStrictEqual(before, after)) return []
  if (Array.isArray(before) && Array.isArray(after)) {
    const former = new Map(before.map((entry, i) => [keyOf(entry, i), entry]))
    const keys = after.map(keyOf)
    const known = keys.filter(key => former.has(key))
    const [first, last] = [keys.indexOf(known[0]), keys.lastIndexOf(known[known.length - 1])]
    const found = after.flatMap((entry, i) => {
      const old = former.get(keys[i])
      if (old === undefined) {
        const place = !known.length || i > last ? '' : i < first ? ' in front' : ' in between'
        const settings = settingsIn(entry, keys.length === known.length + 1).join(', ')
        return [`new ${name}${whose(entry)}${place}${settings && ` (${settings})`}`]
      }
      const isAstray = !name.includes('.') && !asked.has(String(keys[i]))
      return differences(isAstray ? `other ${name}` : name, old, entry)
    })
    const stayed = [...former.keys()].filter(key => keys.includes(key))
    if (stayed.some((key, i) => key !== known[i])) found.push(`${name} in another order`)
    return [...found, ...Array<string>(former.size - stayed.length).fill(`${name} gone`)]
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

/** The records, without sessions, and without the count of those who have looked at something. */
const stored = () =>
  JSON.stringify({ ...world.data, openid: {}, lastId: 0 }, (name, value: unknown) => (/views$/i.test(name) ? 0 : value))

/** Under which names the records have a value, as often as they have it. */
const namesOf = (value: unknown, records: string) =>
  [',', '}'].flatMap(end =>
    records
      .split(`":${JSON.stringify(value)}${end}`)
      .slice(0, -1)
      .map(part => part.slice(part.lastIndexOf('"') + 1)),
  )

/** Which fields of a request the records keep under other names, and of which they don't have the value that was sent. */
function keptFrom(said: [string, unknown][], before: string, after: string, isNew: boolean): string {
  const lost = new Set<string>()
  const renamed = new Set<string>()
  for (const [name, value] of said) {
    if (!value) continue
    const former = new Map(grouped(namesOf(value, before), field => field))
    const now = grouped(namesOf(value, after), field => field)
    const fresh = now.filter(([field, all]) => all.length > (former.get(field)?.length ?? 0)).map(([field]) => field)
    // What is changed may have had the value before, unlike what is new.
    const isUnchanged = !isNew && !fresh.length && former.has(name)
    if (fresh.includes(name) || isUnchanged) continue
    if (fresh.length) renamed.add(`${name} as ${fresh.join(' and ')}`)
    else lost.add(name)
  }
  const told = (what: string, names: Set<string>) => (names.size ? `; ${what} ${[...names].join(', ')}` : '')
  return told('keeps', renamed) + told('not as sent:', lost)
}

/** What differs in the records, each with its number. */
const changed = (before: string, after: string) =>
  grouped(differences('', JSON.parse(before) as Json, JSON.parse(after) as Json), name => name)
    .map(([name, { length }]) => (length > 1 ? `${length} × ${name}` : name))
    .join(', ')

/** What a request has changed, and what it does when it is sent once more. */
async function changeOf(person: Person, endpoint: Endpoint, before: string): Promise<string> {
  const once = stored()
  if (once === before) return 'nothing'
  const { status } = await askAs(person, endpoint)
  const twice = stored()
  const changes = changed(before, once)
  const again =
    status >= 400 ? status : twice === once ? 'nothing more' : twice === before ? 'takes it back' : 'once more'
  const isNew = /\bnew \w+( of | in | \(|,|$)/.test(changes)
  return `${changes}${keptFrom(saidIn(person, endpoint), before, once, isNew)}; a second time: ${again}`
}

it('everybody gets what they may, and changes what they should', async () => {
  const lines: string[] = []
  const unasked = new Set(endpoints.map(({ name }) => name))
  begin()
  const untouched = stored()
  for (const endpoint of endpoints) {
    const { name, title, service, method, path } = endpoint
    // Looking at photographs takes long, and has nothing to do with homes.
    const isAboutHomes = service !== 'ai'
    const isSomebodys = /(project|media|image|intent|favorite|user-?product)s?\/:/i.test(path)
    const changes: { person: Person; change: string }[] = []
    const rows: string[] = []
    for (const isPrivate of isAboutHomes ? [false, true] : [false]) {
      begin(isPrivate)
      const answers = new Map<Person, Answer>()
      for (const person of isAboutHomes ? everybody : (['owner', 'nobody'] as const)) {
        const answer = await askAs(person, endpoint)
        answers.set(person, answer)
        if (answer.status >= 400) continue
        unasked.delete(name)
        if (method === 'GET') continue
        // With what is their own, all do the same.
        if (isAboutHomes && !isPrivate && changes.length < (path.includes(':') ? 2 : 1))
          changes.push({ person, change: await changeOf(person, endpoint, untouched) })
        // The next one finds everything as it was.
        begin(isPrivate)
      }
      rows.push(whoGets(answers))
    }
    const [open, hidden = open] = rows
    if (hidden !== open) lines.push(`${title}  ${open}`, `${title}, if private  ${hidden}`)
    else lines.push(`${title}${isSomebodys ? ', private or not' : ''}  ${open}`)
    for (const [change, all] of grouped(changes, ({ change }) => change))
      lines.push(`   ${all.map(({ person }) => person).join(', ')}: ${change}`)
    for (const [choice, body] of Object.entries(choices[title] ?? {})) {
      begin()
      await askAs('owner', { ...endpoint, body })
      lines.push(`   ${choice}: ${changed(untouched, stored())}`)
    }
  }
  await expect(`${lines.join('\n')}\n`).toMatchFileSnapshot('rights.txt')
  expect([...unasked], 'Nobody gets these: requests.ts has to ask for them in the right way').toEqual([])
})

it('tells of a home what is written down in summary.txt', async () => {
  await expect(summary()).toMatchFileSnapshot('summary.txt')
})
