import { chromium, type Browser } from '@playwright/test'
import { build } from 'esbuild'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { availableParallelism, tmpdir } from 'node:os'
import { join } from 'node:path'
import { parseArgs } from 'node:util'
import sharp from 'sharp'

import { root, withCommit } from './commits'
import { drawSheet, inRows, type Tile } from './drawSheet'
import { shapes } from './photograph'
import { forPages } from '../../engine/build'
import type { Order, Part, Picture } from '../../engine/dev/liveView'
import { rotate, type P } from '../../engine/plan/geometry'
import type { Doc } from '../../engine/plan/types'
import { seedPlan } from '../../sandbox/data/plans'
import { projectSeed } from '../../sandbox/data/projects'
import { chromiumPath } from '../chromiumPath'

/**
 * Shows sample homes as the planner draws them, a sheet for each: in the live 3D view from above and at eye height, by day
 * and at night, in baked and in plain light, and on the way down and up; and as a plan. What looked different in the last
 * commit comes first, beside how it was, and with the place that differs most enlarged.
 *   npx tsx tools/pictures/liveViews.ts [--out=folder] [--before=commit] [home…]
 * A home is called as in the app, or "all". "House on the hill, turned" has walls along no axis, and "House on the hill,
 * brought" has furniture that was read from files.
 */
const {
  values: { out, before },
  positionals: wanted,
} = parseArgs({
  allowPositionals: true,
  options: {
    out: { type: 'string', default: join(tmpdir(), 'rovelle-live-views') },
    before: { type: 'string', default: 'HEAD' },
  },
})
const usual = ['House on the hill', 'Attic conversion, brought', 'View of the sea, turned']
const [width, height] = [480, 272]
/** Colours that differ by less look the same. */
const least = 3

interface Home extends Pick<Order, 'doc' | 'isBrought'> {
  name: string
}

const homes = homesCalled(wanted.length ? wanted : usual)
const [now, former] = await withCommit(before, folder => Promise.all([root, folder].map(scriptsIn)))
const pictures = await drawAll([now, former])
mkdirSync(out, { recursive: true })
for (const home of homes) await show(home)

function homesCalled(names: readonly string[]): Home[] {
  const plans = new Map(
    projectSeed().projects.flatMap(({ projectName, seedPlan: plan }) => (plan ? [[projectName, plan]] : [])),
  )
  return (names.includes('all') ? [...plans.keys()] : names).map(name => {
    const [project, ...looks] = name.split(', ')
    const plan = plans.get(project)
    if (!plan || looks.some(look => !['turned', 'brought'].includes(look))) {
      console.error(`No home is called "${name}". There are: ${[...plans.keys()].join(', ')}`)
      process.exit(1)
    }
    const doc = seedPlan(plan)
    return { name, doc: looks.includes('turned') ? turned(doc) : doc, isBrought: looks.includes('brought') }
  })
}

function turned({ levels }: Doc): Doc {
  const angle = 0.5
  const turn = (p: P) => rotate(p, angle) as [number, number]
  const moved = <Placed extends { x: number; y: number }>(at: Placed): Placed => {
    const [x, y] = turn([at.x, at.y])
    return { ...at, x, y }
  }
  return {
    levels: levels.map(level => ({
      ...level,
      corners: level.corners.map(moved),
      rooms: level.rooms.map(room => ({ ...room, inside: turn(room.inside) })),
      items: level.items.map(item => ({ ...item, pos: moved(item.pos), angle: item.angle + angle })),
    })),
  }
}

// ---- Drawing ----

/** The scripts of a page with the live view of a checkout, by their addresses. */
type Scripts = Record<string, string>

async function scriptsIn(folder: string): Promise<Scripts> {
  const options = { ...forPages, absWorkingDir: folder, outdir: '/', format: 'iife' } as const
  const contents = readFileSync(join(root, 'engine/dev/liveView.ts'), 'utf8')
  const stdin = { contents, resolveDir: join(folder, 'engine/dev'), loader: 'ts' } as const
  const entry = (name: string) => join(folder, 'engine', `${name}.ts`)
  const entryPoints = { Painter: entry('furniture/textures/painterWorker'), Light: entry('lightmaps/lightmapWorker') }
  const bundles = [build({ ...options, stdin, globalName: 'live' }), build({ ...options, entryPoints })]
  const files = (await Promise.all(bundles)).flatMap(({ outputFiles }) => outputFiles)
  return Object.fromEntries(files.map(({ path, text }) => [path, text]))
}

interface Job {
  scripts: Scripts
  order: Order
}

/** The same for the same job. */
function keyOf(job: Job): string {
  return createHash('sha256').update(JSON.stringify(job)).digest('hex')
}

/** Each part of a home is drawn by itself, so that all processors have something to do. */
function jobsFor({ doc, isBrought }: Home, scripts: Scripts): Job[] {
  const parts: Part[] = ['above', 'inside', 'plain', 'plan']
  return parts.map(part => ({ scripts, order: { doc, isBrought, part, shapes: shapes(), width, height } }))
}

/** What the last run has drawn isn't drawn again. */
async function drawAll(views: readonly Scripts[]): Promise<ReadonlyMap<string, Picture[]>> {
  const cache = join(root, 'node_modules/.cache/liveViews')
  mkdirSync(cache, { recursive: true })
  const jobs = new Map(homes.flatMap(home => views.flatMap(own => jobsFor(home, own))).map(job => [keyOf(job), job]))
  const drawn = new Map<string, Picture[]>()
  const files = new Set<string>()
  const left = [...jobs]
  const work = async () => {
    // Each browser draws in one process, however many pages it has.
    const browser = await chromium.launch({
      executablePath: chromiumPath(),
      args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--ignore-gpu-blocklist'],
    })
    try {
      for (let next = left.shift(); next; next = left.shift()) {
        const [key, job] = next
        const name = `${browser.version()} ${key}`
        const file = join(cache, name)
        if (!existsSync(file)) {
          writeFileSync(`${file}.part`, JSON.stringify(await draw(browser, job)))
          renameSync(`${file}.part`, file)
        }
        files.add(name)
        drawn.set(key, JSON.parse(readFileSync(file, 'utf8')) as Picture[])
      }
    } finally {
      await browser.close()
    }
  }
  await Promise.all(Array.from({ length: Math.min(left.length, availableParallelism()) }, work))
  for (const name of readdirSync(cache)) if (!files.has(name)) rmSync(join(cache, name))
  return drawn
}

async function draw(browser: Browser, { scripts, order }: Job): Promise<Picture[]> {
  const page = await browser.newPage()
  page.on('pageerror', error => console.error(error))
  await page.route('http://localhost/**', route => {
    const script = scripts[new URL(route.request().url()).pathname]
    return script
      ? route.fulfill({ contentType: 'text/javascript', body: script })
      : route.fulfill({ contentType: 'text/html', body: '<!doctype html><body><script src="/stdin.js"></script>' })
  })
  await page.goto('http://localhost/')
  const pictures = await page.evaluate<Picture[]>(`live.draw(${JSON.stringify(order)})`)
  await page.close()
  return pictures
}

// ---- The sheet of a home ----

async function show(home: Home) {
  const [shown, others] = [now, former].map(scripts =>
    jobsFor(home, scripts).flatMap(job => pictures.get(keyOf(job)) ?? []),
  )
  const changed: Tile[][] = []
  const same: Tile[] = []
  const way: { now: Tile; before: Tile }[] = []
  let count = 0
  for (const { name, isOnWay, picture } of shown) {
    const [is, was] = [picture, others.find(other => other.name === name)?.picture ?? picture].map(address =>
      Buffer.from(address.split(',')[1], 'base64'),
    )
    const difference = is.equals(was) ? undefined : await compare(is, was)
    const isMarked = !!difference
    if (difference) count++
    const line = difference ? `${name}: ${(difference.share * 100).toFixed(2)} %` : name
    if (isOnWay) {
      const [small, formerly] = await Promise.all(
        [is, was].map(own =>
          sharp(own)
            .resize(width / 2)
            .toBuffer(),
        ),
      )
      const size = { width: width / 2, height: height / 2, isMarked }
      way.push({
        now: { ...size, picture: small, lines: [line] },
        before: { ...size, picture: formerly, lines: ['before'] },
      })
    } else if (difference) {
      const near = (own: Buffer) => sharp(own).extract(difference.window).resize(width, height).toBuffer()
      const tiles = { [line]: is, before: was, enlarged: await near(is), 'before, enlarged': await near(was) }
      changed.push(
        Object.entries(tiles).map(([text, own]) => ({ picture: own, width, height, lines: [text], isMarked })),
      )
    } else same.push({ picture: is, width, height, lines: [line], isMarked })
  }
  const ways = inRows(way, 8).flatMap(row => {
    const isSame = row.every(({ now }) => !now.isMarked)
    return [row.map(({ now }) => now), ...(isSame ? [] : [row.map(({ before }) => before)])]
  })
  const file = join(out, `${home.name}.png`)
  await drawSheet([...changed, ...inRows(same, 4), ...ways], file)
  console.log(`${file}: ${count} of ${shown.length} pictures look different`)
}

/** The share of pixels that look different, and the sixteenth of the picture that differs most. */
async function compare(...pictures: [Buffer, Buffer]) {
  const [a, b] = await Promise.all(pictures.map(picture => sharp(picture).removeAlpha().raw().toBuffer()))
  const grid = 16
  const [wide, high] = [width / grid, height / grid]
  const cells = new Array<number>(grid * grid).fill(0)
  let count = 0
  for (let i = 0; i < width * height; i++) {
    const by = Math.max(...[0, 1, 2].map(c => Math.abs(a[i * 3 + c] - b[i * 3 + c])))
    if (by < least) continue
    count++
    cells[Math.floor(i / width / high) * grid + Math.floor((i % width) / wide)] += by
  }
  if (!count) return undefined
  const side = grid / 4
  const sumFrom = (x: number, y: number) =>
    cells.reduce((sum, by, i) => {
      const [right, down] = [(i % grid) - x, Math.floor(i / grid) - y]
      return Math.min(right, down) >= 0 && Math.max(right, down) < side ? sum + by : sum
    }, 0)
  const places = cells.map((_, i) => ({ x: i % grid, y: Math.floor(i / grid) }))
  const { x, y } = places
    .filter(place => Math.max(place.x, place.y) <= grid - side)
    .reduce((most, place) => (sumFrom(place.x, place.y) > sumFrom(most.x, most.y) ? place : most))
  const window = { left: x * wide, top: y * high, width: side * wide, height: side * high }
  return { share: count / width / height, window }
}
