import type { RoomCameras } from '../../app/services/planner/records'
import { paper } from '../flat'
import { backplateIds, backplates } from './backplates'
import { cutOut } from '../plan/cut'
import type { MediaOrder } from '../plan/order'
import { roomFaces } from '../plan/outline'
import { withLevel } from '../plan/session'
import type { CameraPath, Level, Room } from '../plan/types'
import { storedPlan } from '../plan/versions'
import { Refusal, type Handlers } from '../planner/Bridge'
import type { Planner } from '../planner/Planner'
import { viewpointsOf } from '../rays/viewpoints/viewpoints'
import { fovOfLens } from '../scene/fovWithin'

/** Width over height: 16:9, 1:1, 9:16. */
const shapes = [16 / 9, 1, 9 / 16]

/** The app has given up an order that takes longer. */
const APP_PATIENCE_MS = 29_000

/** Pictures of the plan: places to take them from, what lies around the house, orders. */
export function pictureCommands(planner: Planner): Handlers {
  const camerasOf = async (room: Room, { width, height }: { width: number; height: number }) => {
    const sharpness = Math.min(2, devicePixelRatio)
    const size = { width: Math.round(width * sharpness), height: Math.round(height * sharpness) }
    const cameras = []
    const fov = fovOfLens(planner.solid().fov, width / height)
    for (const view of viewpointsOf(planner.level, room, product => planner.catalog.find(product)?.shape))
      cameras.push({
        thumbnail: await planner.solid().photograph({ ...size, view, fov, samples: 12, isAwaited: true }),
        viewpoint: view,
      })
    return cameras
  }

  const projectID = () => {
    const { projectID } = planner.session
    if (!projectID) throw new Error('The plan belongs to no project yet')
    return projectID
  }

  /** The latest order, until it is answered in time: the service may have taken it, though the app tells of a failure. */
  let unanswered: { text: string; uuid: string } | undefined

  /** Whoever then orders the same again gets one picture, not two. */
  async function place(project: number, order: MediaOrder) {
    const text = JSON.stringify([project, order])
    const { uuid } = (unanswered = unanswered?.text === text ? unanswered : { text, uuid: crypto.randomUUID() })
    const body = { ...order, uuid }
    const sentAt = Date.now()
    const media = await planner.platform.ofProject<{ id?: unknown } | undefined>(project, 'POST', 'orders', body)
    if (media?.id === undefined) throw new Error('The server did not confirm the order')
    if (unanswered?.uuid === uuid && Date.now() - sentAt < APP_PATIENCE_MS) unanswered = undefined
  }

  return {
    async getCameras(roomUUID, size): Promise<RoomCameras[]> {
      const { level, session } = planner
      const faces = roomFaces(level)
      const only = roomUUID ?? session.singleRoom
      const rooms = level.rooms.filter(room => faces.has(room.id) && (!only || room.id === only))
      // Pictures for all rooms at once would take too long: a list of many rooms comes without, and each room's are
      // taken when it is opened.
      const isOne = rooms.length === 1
      return Promise.all(
        rooms.map(async room => ({
          roomUUID: room.id,
          roomName: room.name,
          cameras: isOne ? await camerasOf(room, size) : null,
        })),
      )
    },

    getCurrentSnapshot(size) {
      const scene = planner.solid()
      return planner.view === scene
        ? scene.photograph({ ...size, ...scene.framed(size.width / size.height), samples: 24, isAwaited: true })
        : planner.view.picture(size)
    },

    getAvailableBackplates: () => backplates(planner.look.language),

    async generateMediaRequest(_hasNoLogo, quality, _unused, backplateId, aspectRatio = 0) {
      const project = projectID()
      const { level, session } = planner
      const backplate = backplateIds.find(id => id === backplateId)
      if (!backplate) throw new Error(`No backplate ${backplateId}`)
      if (isDark(level)) throw new Refusal('NO_LIGHT')
      const about = {
        plan: storedPlan(withLevel(planner.doc, shown(level, session.singleRoom))),
        levelId: level.id,
        backplate,
        aspectRatio,
      }
      const scene = planner.solid()
      const order: MediaOrder =
        quality === 'video720p' || quality === 'video1080p' || quality === 'video4K'
          ? { ...about, quality, path: framed(session.path?.timeline ?? [], shapes[aspectRatio]) }
          : { ...about, quality, ...scene.framed(shapes[aspectRatio]) }
      await place(project, order)
    },

    async generate2DPlan() {
      const project = projectID()
      const { level, doc } = planner
      const media = {
        name: level.name,
        typeMediaID: 4,
        levelUUID: level.id,
        metadata: { levelIndex: doc.levels.indexOf(level), resolution: [paper.width, paper.height] },
      }
      const form = new FormData()
      form.append('media', JSON.stringify(media))
      form.append('picture', await planner.flat.print(), 'plan.jpg')
      const stored = await planner.platform.ofProject<{ id?: unknown } | undefined>(project, 'POST', 'media', form)
      if (stored?.id === undefined) throw new Error('The server did not confirm the plan')
    },
  }
}

/** The path with the angle of view that the studio's frame showed at each moment. */
const framed = (timeline: CameraPath['timeline'], shape: number): CameraPath['timeline'] =>
  timeline.map(moment => ({ ...moment, fov: fovOfLens(moment.fov, shape) }))

/** Whether it is night and no lamp is on. */
const isDark = ({ light, items }: Level) => light.polarAngle >= Math.PI && !items.some(item => item.lightOn)

/** A user who edits one room by itself sees only that room, and so gets only that on a picture. */
function shown(level: Level, singleRoom: string | undefined): Level {
  const cut = singleRoom && cutOut(level, singleRoom)
  if (!cut) return level
  const { room, ...contents } = cut
  return { ...level, ...contents, rooms: [room] }
}
