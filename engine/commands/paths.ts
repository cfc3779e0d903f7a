import { obstaclesOf, walked } from '../plan/built/walking'
import { corrected, durationOf, sightAt } from '../plan/cameraPath'
import { newId } from '../plan/ids'
import type { CameraPath } from '../plan/types'
import type { Handlers } from '../planner/Bridge'
import type { Planner } from '../planner/Planner'

/** Milliseconds between two moments of a path. In between it is rounded off. */
const pace = 100
/** Pictures of paths are twice as fine as the app's tiles, which are 170 points wide. */
const image = { width: 340, height: 191, samples: 12, isAwaited: true } as const

/** Paths of the camera: recorded, played back, corrected, kept. */
export function pathCommands(planner: Planner): Handlers {
  let began = 0
  let frame = 0

  const follow = (followsPath: boolean) => {
    planner.session = { ...planner.session, camera: { ...planner.session.camera, followsPath } }
  }
  const setPath = (path: CameraPath | undefined) => {
    planner.session = { ...planner.session, path, recording: undefined }
    planner.bridge.event('OnNewRecord', path && durationOf(path.timeline))
  }
  const current = (): CameraPath => {
    const { path } = planner.session
    if (!path?.timeline.length) throw new Error('There is no path')
    return path
  }
  const sight = () => ({ view: planner.solid().viewpoint(), fov: planner.solid().fov })

  const now = () => Math.round(performance.now() - began)
  /** Records in the rhythm in which the camera moves, frame by frame. */
  const record = () => {
    const { recording } = planner.session
    if (!recording) return
    const last = durationOf(recording)
    if (now() >= last + pace) {
      // The camera stands where the joysticks' last step put it, so the moment of that step counts: with the present
      // one its speed would waver.
      const moved = Math.round(planner.solid().movedAt - began)
      const t = moved > last ? moved : now()
      planner.session = { ...planner.session, recording: [...recording, { t, ...sight() }] }
      planner.bridge.event('OnNewTime', now())
    }
    frame = requestAnimationFrame(record)
  }

  return {
    startRecord() {
      cancelAnimationFrame(frame)
      follow(false)
      began = performance.now()
      planner.session = { ...planner.session, recording: [{ t: 0, ...sight() }] }
      planner.bridge.event('OnNewTime', 0)
      record()
    },
    stopRecord() {
      const { recording } = planner.session
      setPath(recording && { uuid: newId(), timeline: [...recording, { t: now(), ...sight() }] })
    },

    updatePlayer(time) {
      const { view, fov } = sightAt(current().timeline, time)
      follow(true)
      planner.solid().carry(view, fov)
    },
    registerFrame(time) {
      const { uuid, timeline } = current()
      const obstacles = obstaclesOf(planner.level)
      const bent = corrected(timeline, time, sight(), (from, by) => walked(from, by, obstacles))
      planner.session = { ...planner.session, path: { uuid, timeline: bent } }
    },

    async saveRecord() {
      const path = current()
      // The camera leaves the path even if taking the picture fails: the user goes on without it, and chooses the lens
      // again.
      follow(false)
      // Films often begin at the same place: their middle tells them apart.
      const { view, fov } = sightAt(path.timeline, durationOf(path.timeline) / 2)
      const picture = await planner.solid().photograph({ ...image, view, fov })
      return { record: { ...path, image: picture }, levelUUID: planner.level.id }
    },
    getCurrentLevelUUID: () => planner.level.id,
    loadRecord: (timeline, uuid) => setPath({ uuid, timeline }),
  }
}
