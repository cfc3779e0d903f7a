/*
 * Compares the suggested views of the sample rooms in this checkout with those in the last commit,
 * and draws them on one sheet. The script plays two parts. Started by hand, compare has viewsIn
 * start the script again in both checkouts, several times each with --share. Such a process looks
 * at its part of the rooms, draws them with rays and prints them as JSON, so nothing else may go
 * to its standard output. compare then pairs the results by name.
 */
import { spawn } from 'node:child_process'
import { availableParallelism, tmpdir } from 'node:os'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { parseArgs } from 'node:util'
import sharp from 'sharp'

import { root, withCommit } from './commits'
import { drawSheet, inRows } from './drawSheet'
import { shapes } from './photograph'
import { texture } from '../../engine/furniture/textures/textures'
import type { Level, Room, Viewpoint } from '../../engine/plan/types'
import { settingOf, type ShapeOf } from '../../engine/rays/Setting'
import { pack } from '../../engine/rays/packed'
import { raysIn } from '../../engine/rays/rays'
import { roofOf } from '../../engine/rays/roof'
import { levelCameraAt, toScene } from '../../engine/rays/view'
import type { Judgement } from '../../engine/rays/viewpoints/judgement'
import { shotsOf, viewOf } from '../../engine/rays/viewpoints/viewpoints'
import { furnishedPlans } from '../../sandbox/data/plans'
import { projectSeed } from '../../sandbox/data/projects'
import { roomShots } from '../../sandbox/data/rooms'

/**
 * Shows from where the sample rooms are photographed: the first suggested view of each on one sheet, with the parts of its
 * judgement below it. Where the last commit has another view, that one stands before it, and both are marked.
 *   npx tsx tools/pictures/viewpoints.ts [--out=sheet.png] [part of a name…]
 */
const {
  values: { share, out },
  positionals: parts,
} = parseArgs({
  allowPositionals: true,
  options: { share: { type: 'string' }, out: { type: 'string', default: join(tmpdir(), 'rovelle-viewpoints.png') } },
})
const [width, height, columns] = [320, 180, 8]

/**
 * Passes between processes as JSON, so it can hold only plain values.
 */
interface Shown {
  name: string
  view: Viewpoint
  judgement: Judgement
  /** JPEG, as text. */
  picture: string
}

const rooms = sampleRooms()
if (share) console.log(JSON.stringify(await look(...(share.split('/').map(Number) as [number, number]))))
else await compare()

async function compare() {
  const [now, before] = await withCommit('HEAD', last => Promise.all([root, last].map(viewsIn)))
  const former = new Map(before.map(shown => [shown.name, shown]))
  let changed = 0
  const shown = now.flatMap(own => {
    const old = former.get(own.name)
    // A new room has no former view, so it counts as changed and is marked, but nothing stands
    // before it. Rooms that only the last commit has don't appear.
    if (JSON.stringify(old?.view) === JSON.stringify(own.view)) return [{ ...own, mark: '' }]
    changed++
    return [...(old ? [{ ...old, mark: 'before: ' }] : []), { ...own, mark: 'now: ' }]
  })
  const tiles = shown.map(({ name, mark, picture, judgement: { sum, ...its } }) => {
    const judged = Object.entries(its).map(([part, value]) => `${part} ${value.toFixed(2)}`)
    const lines = [mark + name, `${sum.toFixed(2)}: ${judged.join(', ')}`]
    return { picture: Buffer.from(picture, 'base64'), width, height, lines, isMarked: !!mark }
  })
  await drawSheet(inRows(tiles, columns), out)
  console.log(`${now.length} rooms in ${out}, ${changed} with another view than in the last commit`)
}

/** Has this script look at the rooms of a checkout, in several processes. */
async function viewsIn(folder: string): Promise<Shown[]> {
  // Both checkouts are looked at simultaneously, so each gets half of the processors: with 8 there
  // are 4 processes for each.
  const count = Math.ceil(availableParallelism() / 2)
  const shares = Array.from({ length: count }, async (_, i) => {
    const script = ['--import', 'tsx', 'tools/pictures/viewpoints.ts', `--share=${i}/${count}`, ...parts]
    const { stdout } = spawn('node', script, { cwd: folder, stdio: ['ignore', 'pipe', 'inherit'] })
    return JSON.parse(await text(stdout)) as Shown[]
  })
  return (await Promise.all(shares)).flat().sort((a, b) => a.name.localeCompare(b.name))
}

/**
 * Takes every room whose index leaves share as remainder: share 1 of 4 gets rooms 1, 5, 9 and so
 * on. That spreads neighbouring rooms, and viewsIn sorts them again.
 */
async function look(share: number, of: number): Promise<Shown[]> {
  const known = shapes()
  const shapeOf: ShapeOf = ({ dbId }) => known[dbId]
  const shown: Shown[] = []
  for (const { name, level, room } of rooms.filter((_, i) => i % of === share)) {
    const [shot] = shotsOf(level, room, shapeOf, 1)
    const view = viewOf(shot)
    shown.push({ name, view, judgement: shot.judgement, picture: await draw(level, view, shapeOf) })
  }
  return shown
}

function sampleRooms(): { name: string; level: Level; room: Room }[] {
  projectSeed()
  const plans = [...furnishedPlans, ...roomShots().map(({ id, doc }) => [id, doc] as const)]
  const all = plans.flatMap(([plan, { levels }]) =>
    levels.flatMap(level =>
      level.rooms.map(room => ({ name: `${plan} ${level.levelNumber} ${room.name}`, level, room })),
    ),
  )
  const unknown = parts.find(part => all.every(({ name }) => !name.includes(part)))
  // The last commit may not have a room that is new.
  if (unknown !== undefined && !share) {
    console.error(`No room has "${unknown}" in its name. There are: ${all.map(({ name }) => name).join(', ')}`)
    process.exit(1)
  }
  return all.filter(({ name }) => !parts.length || parts.some(part => name.includes(part)))
}

/** Draws a view with a ray for each pixel, in plain colours. */
async function draw(level: Level, { eye, sight }: Viewpoint, shapeOf: ShapeOf): Promise<string> {
  const setting = settingOf(level, [eye], shapeOf, 'far')
  const scene = pack(setting.things, roofOf(setting.lid), 1)
  const rays = raysIn(scene)
  const { triangles, looks, materials, pictures } = scene
  // The mean colour of each texture stands in for its pattern. Its 8 × 8 pixels have four
  // channels, of which three are summed as linear light and divided by 64.
  const papers = pictures.map(({ name }) => {
    const { color } = texture(name, 8)
    return [0, 1, 2].map(k => color.reduce((sum, value, i) => sum + (i % 4 === k ? (value / 255) ** 2.2 : 0), 0) / 64)
  })
  const colors = materials.map(({ color, picture }) => color.map((value, k) => value * (papers[picture]?.[k] ?? 1)))
  // The vertical angle in degrees. The 0.7 is half the width at distance 1, so the view is about
  // 70° wide and, at 320 by 180, about 43° high.
  const lens = 2 * Math.atan(0.7 * (height / width)) * (180 / Math.PI)
  const { eye: at, ahead, edges } = levelCameraAt(toScene(eye), toScene(sight), lens, width / height)
  const pixels = new Uint8Array(width * height * 3).fill(235)
  for (let i = 0; i < width * height; i++) {
    // The middle of the pixel, from −1 to 1 with up positive: the first one is at −0.997 and
    // 0.994.
    const [right, up] = [((i % width) + 0.5) / (width / 2) - 1, 1 - (Math.floor(i / width) + 0.5) / (height / 2)]
    const [dx, dy, dz] = ahead.map((value, k) => value + edges.right[k] * right + edges.up[k] * up)
    // The index of the first triangle that the ray meets. Below 0 it meets none, and the pixel
    // keeps the light grey.
    const t = rays.first(...at, dx, dy, dz)
    if (t < 0) continue
    // Of the nine numbers of a triangle the last six are used as two of its edges; their cross
    // product is the normal. It isn't of length 1, hence the divisions below.
    const [ax, ay, az, bx, by, bz] = triangles.subarray(t * 9 + 3, t * 9 + 9)
    const normal = [ay * bz - az * by, az * bx - ax * bz, ax * by - ay * bx]
    const facing =
      Math.abs(normal[0] * dx + normal[1] * dy + normal[2] * dz) / Math.hypot(...normal) / Math.hypot(dx, dy, dz)
    // Surfaces are brighter the more they face the ray and the more their normal follows the y
    // axis. Both at their fullest give 1, neither gives 0.45.
    const light = 0.45 + 0.3 * facing + (0.25 * Math.abs(normal[1])) / Math.hypot(...normal)
    // Back from linear light to display values. The limit of 1 matters, since a Uint8Array wraps
    // around above 255.
    colors[looks[t]].forEach((value, k) => (pixels[i * 3 + k] = 255 * Math.min(1, value * light) ** (1 / 2.2)))
  }
  return (
    await sharp(pixels, { raw: { width, height, channels: 3 } })
      .jpeg()
      .toBuffer()
  ).toString('base64')
}
