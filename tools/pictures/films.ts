/*
 * Keeps one video for each walk in the list: it deletes videos that no walk names, then renders
 * the missing ones one after the other. A walk finds its room by id, the room gives plan and
 * camera, and `pathOf` turns the camera into two key positions between which the film moves.
 */
import { copyFileSync, mkdirSync, mkdtempSync, readdirSync, rmSync } from 'node:fs'
import { setPriority, tmpdir } from 'node:os'
import { basename, join } from 'node:path'
import { fileURLToPath } from 'node:url'

import { lit, shapes } from './photograph'
import { takeFilm } from '../../engine/darkroom/film'
import type { CameraPath, Vec } from '../../engine/plan/types'
import { storedPlan } from '../../engine/plan/versions'
import { filmOf, isFilmed, walks } from '../../sandbox/data/films'
import { roomShots } from '../../sandbox/data/rooms'

/**
 * Films photographed rooms while the camera moves calmly through them: `npx tsx tools/pictures/films.ts [part of a name]`
 * Only what is missing is made; to make one anew, delete it.
 */
const [only = ''] = process.argv.slice(2)
const size = { width: 1280, height: 720 }
const duration = 6000
const folder = fileURLToPath(new URL('../../sandbox/data/', import.meta.url))

setPriority(19)
mkdirSync(`${folder}videos`, { recursive: true })
// Looks at all walks, not just those that the argument selects, so a partial run deletes no other
// room's film.
for (const file of readdirSync(`${folder}videos`))
  if (!walks.some(({ room }) => basename(filmOf(room)) === file)) rmSync(`${folder}videos/${file}`)
for (const walk of walks.filter(({ room }) => room.includes(only) && !isFilmed(room))) {
  const shot = roomShots().find(({ id }) => id === walk.room)
  if (!shot) throw new Error(`No room is called "${walk.room}"`)
  const { doc, outside } = shot
  const [level] = doc.levels
  const path = pathOf(shot.camera, walk)
  const made = mkdtempSync(join(tmpdir(), 'film-'))
  await takeFilm({
    order: {
      quality: 'video720p',
      aspectRatio: 0,
      plan: storedPlan(doc),
      levelId: level.id,
      backplate: outside,
      path,
      shapes: shapes(),
    },
    level: lit(level),
    means: {
      ...size,
      threads: Number(process.env.THREADS ?? 3),
      textureSize: 1024,
      detail: 'photo',
      samples: 8,
      framesPerSecond: 25,
    },
    folder: made,
  })
  // Rendered in a temporary folder, so a film that fails leaves nothing under the final name.
  copyFileSync(join(made, 'video.mp4'), folder + filmOf(walk.room))
  rmSync(made, { recursive: true })
  console.log(walk.room)
}

/**
 * The camera's path: from a little behind where the photograph was taken, ahead and to one side, always at the same
 * height.
 */
function pathOf(
  { eye, at, lens }: ReturnType<typeof roomShots>[number]['camera'],
  { ahead, aside }: (typeof walks)[number],
): CameraPath['timeline'] {
  const [x, y] = [at[0] - eye[0], at[1] - eye[1]]
  // Measured on the floor only, since the height stays the same. The steps below are divided by
  // it, so the camera must not look straight down.
  const far = Math.hypot(x, y)
  // The vertical angle, for an image 36 mm wide: a lens of 24 mm gives about 46 degrees.
  const fov = (Math.atan((18 * size.height) / size.width / lens) * 360) / Math.PI
  const mm = (px: number, py: number, pz: number): Vec => ({ x: px * 1000, y: py * 1000, z: pz * 1000 })
  return [0, 1].map(way => {
    // With 1 m ahead and 0.4 m aside, the camera goes from (0, -0.2) to (1, 0.2), measured along
    // the view and across it.
    const [forward, right] = [way * ahead, (way - 0.5) * aside]
    return {
      t: way * duration,
      fov,
      view: {
        eye: mm(eye[0] + (x * forward - y * right) / far, eye[1] + (y * forward + x * right) / far, eye[2]),
        sight: mm(at[0], at[1], eye[2] - 0.17),
      },
    }
  })
}
