import type { ModelErrorCode } from '@/platform/languageModel'

export interface Reply {
  thought: string
  calls: readonly { toolName: string; args: object }[]
  /** The text of an answer without calls, or what follows after successful ones. */
  text: string
  isSlow: boolean
  /** The error that ends the answer: after the text, or without a network in place of everything. */
  failure?: ModelErrorCode
}

/**
 * What the scripted model makes of a message: "Add two red chairs and a lamp", "Replace the sofas by something green",
 * "Remove the plants", "I need a square bedroom of 12 m²". "Slowly" slows it down, and "fail with quotaExceeded" (or any
 * other code of an error) makes it fail.
 */
export function replyTo(message: string): Reply {
  const failure = /\bfail with (\w+)/i.exec(message)?.[1] as ModelErrorCode | undefined
  const isSlow = /\bslowly\b/i.test(message)
  const request = message.replace(/\bslowly\b/i, '').replace(/[\s.!?]+$/, '')
  const calls = failure ? [] : callsFor(request.trim())
  return {
    thought: calls.length
      ? `The user says “${request}”. ${calls.length > 1 ? 'Tools cover' : 'A tool covers'} that: I call ${calls.map(({ toolName }) => toolName).join(', then ')} and leave the choice to the user.`
      : `The user says “${request}”. None of my tools covers that. I tell what I can do instead, and ask what they would like.`,
    calls,
    text: calls.length ? 'Done. Is there anything else?' : nothingToDo,
    isSlow,
    failure,
  }
}

const nothingToDo =
  "I can't do that here. I can add, replace or remove products and create rooms in your project. What would you like to do?"
const ROOM =
  /\b(living room|lounge|bedroom|kitchen|bathroom|toilet|wc|office|study|dining room|entrance|hallway|garage)\b/i
const SHAPE = /\b(square|rectangular|[LTU]-shaped)\b/i
const FIGURE = String.raw`(\d+(?:[.,]\d+)?)`

function callsFor(request: string): Reply['calls'] {
  const [, verb = '', rest = ''] =
    /^(?:please )?(add|create|insert|i need|replace|change|remove|delete)\s+(.+)$/i.exec(request) ?? []
  switch (verb.toLowerCase()) {
    case 'remove':
    case 'delete':
      return [{ toolName: 'remove_products', args: { categoryToRemove: thingOf(rest), scope: scopeOf(rest) } }]
    case 'replace':
    case 'change': {
      const [old = '', query] = rest.split(/ (?:with|by) /i)
      const wanted = query && thingOf(query).replace(/^something (.+)/i, `$1 ${thingOf(old)}`)
      const args = { categoryToReplace: thingOf(old), scope: scopeOf(old), query: wanted }
      return [{ toolName: 'replace_products', args }]
    }
    case '':
      return []
    default:
      return ROOM.test(rest) ? [{ toolName: 'add_room', args: roomOf(rest) }] : rest.split(/,? and |, /i).map(insertion)
  }
}

const numbers = ['no', 'one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine', 'ten']
function insertion(things: string) {
  const [first = '', ...others] = things.split(' ')
  const quantity = numbers.indexOf(first.toLowerCase())
  return {
    toolName: 'insert_products',
    args: quantity > 0 ? { query: others.join(' '), quantity } : { query: thingOf(things) },
  }
}

const thingOf = (words: string): string => words.replace(/^(?:all |both )?(?:the|this|that|these|an?|my) /i, '')
const scopeOf = (words: string): 'one' | 'all' => (/[^s]s$/i.test(words) ? 'all' : 'one')

function roomOf(words: string): object {
  const numberOf = (text: string | undefined) => Number(text?.replace(',', '.'))
  const sides = new RegExp(`${FIGURE} ?m? ?(?:x|×|by) ?${FIGURE}`, 'i').exec(words)
  const surface = new RegExp(`${FIGURE} ?(?:m²|m2|square met)`, 'i').exec(words)
  return {
    roomType: ROOM.exec(words)?.[0].toLowerCase(),
    roomShape: SHAPE.exec(words)?.[0],
    footprint: sides
      ? { width: numberOf(sides[1]), length: numberOf(sides[2]) }
      : surface
        ? { surface: numberOf(surface[1]) }
        : undefined,
  }
}
