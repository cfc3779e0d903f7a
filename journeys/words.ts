import { expect, type Page, type TestInfo } from '@playwright/test'
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'

/**
 * Compares what screens say with what is written down in `records/`: a line for each place, as somebody hears it who
 * doesn't see the screen. `--update-snapshots` writes it anew.
 */
export function wordsIn(record: string, { config, project, errors }: TestInfo) {
  const file = join(project.testDir, 'records', `${record}.txt`)
  const isNew = config.updateSnapshots === 'all' || config.updateSnapshots === 'changed'
  const known = existsSync(file) ? readFileSync(file, 'utf8').split('\n') : []
  const written: string[] = []
  return {
    /** With the words of `before`, what has changed since then, if anything has. Returns what the screen says now. */
    async compare(page: Page, place: string, before?: string[]): Promise<string[]> {
      const own = `${place}: `
      const expected = (known.find(line => line.startsWith(own)) ?? own).slice(own.length)
      let words: string[] = []
      const read = async (from: typeof wordsNow) => {
        words = await from(page)
        return (before ? changes(before, words) : words).join(' · ')
      }
      if (isNew) {
        let said = await read(wordsNow)
        if (said !== expected) said = await read(finalWords)
        if (said) written.push(own + said)
      } else
        await expect
          .configure({ soft: true })
          .poll(async () => (await read(wordsNow)).split(' · '), {
            message: `what ${place} says`,
            // A slow machine is waited for once. Later differences are only to be named with the first.
            timeout: errors.length ? 10_000 : undefined,
          })
          .toEqual(expected.split(' · '))
      return words
    },
    keep() {
      if (!isNew) return
      mkdirSync(dirname(file), { recursive: true })
      writeFileSync(file, `${written.join('\n')}\n`)
    },
  }
}

const changes = (before: string[], now: string[]): string[] => [
  ...now.filter(word => !before.includes(word)),
  ...before.filter(word => !now.includes(word)).map(word => `no ${word}`),
]

/** Each thing is named once, however many cards have it. What changes from day to day or from time to time is left out. */
async function wordsNow(page: Page): Promise<string[]> {
  // Which brand comes first is drawn by lot.
  await page.getByTestId('sponsoredBrands').evaluateAll(tiles => tiles.forEach(tile => (tile.ariaHidden = 'true')))
  const lines = (await page.locator('body').ariaSnapshot()).split('\n')
  const words = lines.flatMap(line => {
    const [, role, name = '', states = '', text = ''] =
      /^\s*- (\/?\w+)(?: "((?:[^"\\]|\\.)*)")?((?: \[[^\]]*\])*)(?::\s*(.*))?$/.exec(line) ?? []
    if (!role || role === 'alert' || name === 'Loading' || text.startsWith('Loading in progress')) return []
    const said = [name, text.replace(/^"|"$/g, ''), states.replace(/ \[(level|cursor|active).*?\]/g, '').trim()]
    return said.filter(Boolean).join(' ')
  })
  return [...new Set(words)].filter(Boolean).map(word => word.replace(/\d+ [A-Z][a-z]+ 20\d\d/, 'DATE'))
}

/** What it says once nothing more has come for some seconds. */
async function finalWords(page: Page): Promise<string[]> {
  let words: string[] = []
  for (let same = 0; same < 6; await page.waitForTimeout(500)) {
    const now = await wordsNow(page)
    same = String(now) === String(words) ? same + 1 : 0
    words = now
  }
  return words
}
