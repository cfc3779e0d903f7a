import { mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { basename } from 'node:path'
import sharp from 'sharp'

import { openStudio } from './browser'
import { divided } from './model/divided'
import { cameraOf, draw, type Camera } from './model/rasterize'
import { photograph } from './photograph/photograph'
import { sceneOf } from './photograph/scene'
import { filmOf, isFilmed, walks } from '../../sandbox/data/films'
import { roomShots, type RoomShot } from '../../sandbox/data/rooms'
import { gather, type Triangles } from '../../sandbox/furniture/light/triangles'
import type { Vector } from '../../sandbox/furniture/light/vectors'

/**
 * Makes short films in which a camera moves calmly through a photographed room: npx tsx tools/pictures/films.ts [part
 * of a name]
 * A photograph for each of 150 frames would take a night. Two are taken, where it begins and where it ends; the plan
 * says where each point of a
 * frame lies in the room, and the photographs what it looks like. Only what is missing is made.
 */
const [only = ''] = process.argv.slice(2)
const film = { width: 1280, height: 720, framesPerSecond: 25, bitrate: 1_250_000 }
const frames = 6 * film.framesPerSecond,
  stops = 2
/** Frames are drawn larger than they are kept: that smooths the edges. */
const drawn = { width: film.width * 1.25, height: film.height * 1.25 }
const folder = new URL('../../sandbox/data/', import.meta.url).pathname

interface Still {
  camera: Camera
  width: number
  height: number
  pixels: Uint8Array
  depth: Float32Array
}

mkdirSync(`${folder}videos`, { recursive: true })
for (const file of readdirSync(`${folder}videos`))
  if (!walks.some(({ room }) => basename(filmOf(room)) === file)) rmSync(`${folder}videos/${file}`)
for (const { room, ahead, aside } of walks.filter(walk => walk.room.includes(only) && !isFilmed(walk.room))) {
  const start = Date.now(),
    shot = roomShots().find(({ id }) => id === room)
  if (!shot) throw new Error(`No room is called "${room}"`)
  const { nodes } = sceneOf(shot.doc.levels[0], shot.roomId, shot.outside)
  // of the room itself and the garden: furniture is small enough
  const all = gather(
      nodes.map(node =>
        /^(item|opening)/.test(node.name)
          ? node
          : { ...node, parts: node.parts.map(part => divided(part, node.name === 'shell' ? 0.5 : 3)) },
      ),
    ),
    eyeAt = pathOf(shot, ahead, aside)
  const stills: Still[] = []
  for (let i = 0; i < stops; i++) stills.push(await take(shot, all, eyeAt(i / (stops - 1)), i))
  console.log(`${room}: photographed after ${Math.round((Date.now() - start) / 1000)} s`)

  const studio = await openStudio('filmPage.ts')
  await studio.call('begin', film)
  const sight = upright([shot.camera.at[0], shot.camera.at[1], shot.camera.eye[2] - 0.17])
  for (let frame = 0; frame < frames; frame++) {
    // slow at both ends
    const even = frame / (frames - 1),
      way = even + (even * even * (3 - 2 * even) - even) * 0.6
    const camera = cameraOf({
      eye: upright(eyeAt(way)),
      at: sight,
      fov: fovOf(shot.camera.lens * 1.06, drawn),
      ...drawn,
    })
    const pixels = compose(all, camera, stills, way * (stops - 1))
    const picture = await sharp(Buffer.from(pixels), { raw: { ...drawn, channels: 3 } })
      .resize(film.width)
      .jpeg({ quality: 95, chromaSubsampling: '4:4:4' })
      .toBuffer()
    await studio.call('add', `data:image/jpeg;base64,${picture.toString('base64')}`)
  }
  writeFileSync(folder + filmOf(room), Buffer.from(await studio.call<string>('end', null), 'base64'))
  await studio.close()
  console.log(`${room}: ${Math.round((Date.now() - start) / 1000)} s`)
}

/** From the room's measure (z up) to the scene's (y up). */
function upright([x, y, z]: [number, number, number]): Vector {
  return [x, z, y]
}

function fovOf(lens: number, { width, height }: { width: number; height: number }) {
  return (Math.atan((18 * height) / width / lens) * 360) / Math.PI
}

/** From a little behind where the photograph was taken, ahead and to one side, always at the same height. */
function pathOf({ camera: { eye, at } }: RoomShot, ahead: number, aside: number) {
  const [x, y] = [at[0] - eye[0], at[1] - eye[1]],
    length = Math.hypot(x, y)
  return (way: number): [number, number, number] => {
    const [forward, right] = [way * ahead, (way - 0.5) * aside]
    return [eye[0] + (x * forward - y * right) / length, eye[1] + (y * forward + x * right) / length, eye[2]]
  }
}

/** A photograph from one place on the way, and how far away everything in it is. */
async function take(shot: RoomShot, all: Triangles, eye: [number, number, number], number: number): Promise<Still> {
  const { at, lens } = shot.camera,
    camera = { ...shot.camera, eye, lens: lens * 0.94, shape: 'wide' as const }
  const { picture, width, height } = await photograph(
    { ...shot, camera },
    { width: 1344, samples: 10 },
    `.data/pictures/film${number}`,
  )
  const pixels = new Uint8Array(await picture.removeAlpha().raw().toBuffer())
  // its camera stands level; the picture is moved up or down instead
  const slope = (at[2] - eye[2]) / Math.hypot(at[0] - eye[0], at[1] - eye[1])
  const view = cameraOf({
    eye: upright(eye),
    at: upright([at[0], at[1], eye[2]]),
    fov: fovOf(camera.lens, { width, height }),
    width,
    height,
    shift: slope * ((width * camera.lens) / 36),
  })
  return {
    camera: view,
    width,
    height,
    pixels,
    depth: draw(all, view, width, height, t => all.looks[all.materials[t]].opacity === 1).depth,
  }
}

function compose(all: Triangles, camera: Camera, stills: Still[], place: number): Uint8Array {
  const { width, height } = drawn,
    pixels = new Uint8Array(width * height * 3),
    { positions } = all
  const seen = draw(all, camera, width, height, t => all.looks[all.materials[t]].opacity === 1)
  const before = Math.min(stills.length - 2, Math.floor(place)),
    share = place - before
  // the nearest two say what a point looks like; the others help where something hides it
  const order = stills
    .map((still, i) => ({
      still,
      weight: i === before ? 1 - share : i === before + 1 ? share : 0.0001 / (1 + Math.abs(i - place)),
    }))
    .sort((a, b) => b.weight - a.weight)
  const color = new Float64Array(4)
  for (let i = 0; i < width * height; i++) {
    const t = seen.triangle[i]
    if (t < 0) continue
    const b = seen.u[i],
      c = seen.v[i],
      a = 1 - b - c,
      n = t * 9
    const x = a * positions[n] + b * positions[n + 3] + c * positions[n + 6],
      y = a * positions[n + 1] + b * positions[n + 4] + c * positions[n + 7],
      z = a * positions[n + 2] + b * positions[n + 5] + c * positions[n + 8]
    color.fill(0)
    for (const { still, weight } of order) {
      if (weight < 0.001 && color[3] > 0.01) break
      look(still, x, y, z, weight, color)
    }
    for (let k = 0; k < 3; k++) pixels[i * 3 + k] = color[k] / (color[3] || 1)
  }
  return pixels
}

/** Adds what a photograph shows at a point of the room: hardly anything where something stands before it. */
function look(
  { camera: { eye, ahead, right, up, scale, shift }, width, height, pixels, depth }: Still,
  x: number,
  y: number,
  z: number,
  weight: number,
  color: Float64Array,
) {
  const dx = x - eye[0],
    dy = y - eye[1],
    dz = z - eye[2],
    far = dx * ahead[0] + dy * ahead[1] + dz * ahead[2]
  if (far < 0.05) return
  const u = width / 2 + ((dx * right[0] + dy * right[1] + dz * right[2]) * scale) / far - 0.5,
    v = height / 2 + shift - ((dx * up[0] + dy * up[1] + dz * up[2]) * scale) / far - 0.5
  const column = Math.floor(u),
    row = Math.floor(v)
  if (column < 1 || row < 1 || column >= width - 2 || row >= height - 2) return
  let nearest = Infinity
  for (let k = 0; k < 16; k++) nearest = Math.min(nearest, depth[(row + (k >> 2) - 1) * width + column + (k & 3) - 1])
  const part = weight * (nearest < far * 0.985 - 0.02 ? 0.0005 : 1),
    fu = u - column,
    fv = v - row
  for (let k = 0; k < 4; k++) {
    const share = part * (k & 1 ? fu : 1 - fu) * (k & 2 ? fv : 1 - fv),
      from = ((row + (k >> 1)) * width + column + (k & 1)) * 3
    for (let j = 0; j < 3; j++) color[j] += share * pixels[from + j]
  }
  color[3] += part
}
