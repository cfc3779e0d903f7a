import { createHash } from 'node:crypto'
import { mkdirSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

import { furnishedPlans } from './plans'
import { averageColors } from './words'

const cache = fileURLToPath(new URL('../../node_modules/.cache/rovelle/', import.meta.url))
const file = `${cache}workedOut.json`
/** All that furnished plans and colours are made from. */
const sources = ['../../engine/', './'].map(folder => fileURLToPath(new URL(folder, import.meta.url)))
const memories: Map<string, unknown>[] = [furnishedPlans, averageColors]

/**
 * Furnishing the first homes and painting the finishes of the catalog takes seconds, and always has the same result:
 * each start of the services takes over what an earlier one has worked out from the same sources. Returns what keeps the
 * rest for the next.
 */
export function recallWork(): () => void {
  const mark = markOfSources()
  const kept = readKept()
  if (kept?.mark === mark)
    memories.forEach((memory, i) => {
      for (const [name, result] of kept.memories[i]) memory.set(name, result)
    })
  const count = () => memories.reduce((sum, { size }) => sum + size, 0)
  const known = count()
  return () => {
    if (count() === known) return
    // Written under another name first, as other services may be starting.
    const fresh = `${file}.${process.pid}`
    try {
      mkdirSync(cache, { recursive: true })
      writeFileSync(fresh, JSON.stringify({ mark, memories: memories.map(memory => [...memory]) } satisfies Kept))
      renameSync(fresh, file)
    } catch {
      // On a full disk the next start does the work again.
      rmSync(fresh, { force: true })
    }
  }
}

interface Kept {
  mark: string
  memories: [name: string, result: unknown][][]
}

function readKept(): Kept | undefined {
  try {
    return JSON.parse(readFileSync(file, 'utf8')) as Kept
  } catch {
    // Nothing is kept yet, or a power cut has emptied it.
    return undefined
  }
}

function markOfSources(): string {
  const hash = createHash('sha1')
  for (const folder of sources)
    for (const name of readdirSync(folder, { recursive: true, encoding: 'utf8' }).sort())
      if (/(?<![.]test)[.]ts$/.test(name)) hash.update(name).update(readFileSync(folder + name))
  return hash.digest('hex')
}
