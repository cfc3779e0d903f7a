import type { Joystick, Mood } from '../../app/services/planner/records'
import { withLevel } from '../plan/session'
import type { Item, Level, Light, Plan2dSettings, ViewMode } from '../plan/types'
import type { Handlers } from '../planner/Bridge'
import type { Planner } from '../planner/Planner'
import { isLamp } from '../planner/parameters'

/** How high the sun stands in each mood: from the zenith. Night is an angle of its own. */
export const moods: Record<Mood, number> = { default: Math.PI / 4, golden_hour: 1.32, night: Math.PI, nordic: 0.95 }

/**
 * The app counts the sun's way around the house from the top of the plan, counter-clockwise; the plan counts it from the
 * right, clockwise. The same turn leads there and back.
 */
const azimuthFor = (azimuth: number) => {
  const turned = -Math.PI / 2 - azimuth
  return Math.atan2(Math.sin(turned), Math.cos(turned))
}

/** Degrees. */
const usualFov = 70
/** After a rest this long (ms) the user took a joystick anew: the first step then only starts the clock. */
const longestRest = 400

export function studioCommands(planner: Planner): Handlers {
  let moved = 0
  /** The view that the studio was opened from. */
  let viewBefore: ViewMode | undefined

  const lamps = () =>
    planner.level.items.filter(item => item.lightOn !== undefined || isLamp(planner.catalog.find(item.product)))
  /** Light belongs to the plan, but turning the sun makes no step to undo. */
  const setLevel = (level: Level) => planner.set({ ...planner.session, doc: withLevel(planner.doc, level) })
  const switched = (level: Level, lightOn: boolean): Level => {
    const ids = new Set(lamps().map(l => l.id))
    return {
      ...level,
      items: level.items.map((i): Item => (ids.has(i.id) && Boolean(i.lightOn) !== lightOn ? { ...i, lightOn } : i)),
    }
  }
  const setLight = (light: Partial<Light>) =>
    setLevel({ ...planner.level, light: { ...planner.level.light, ...light } })

  return {
    setStudioViewMode(mode, isStudio, fov) {
      const { mode: now } = planner.session.camera
      if (mode !== now) viewBefore ??= now
      // A user who only walks through the rooms starts no session, so the selection is cleared here too.
      if (planner.session.selection.length) planner.select([])
      planner.switchView(mode, isStudio)
      if (fov) planner.solid().setFov(fov)
    },
    // The app may send a start or a stop twice, and a stop without a start.
    studioStartSession: () => planner.select([]),
    studioStopSession() {
      const { session } = planner
      const camera = { ...session.camera, followsPath: false }
      planner.session = { ...session, camera, path: undefined, recording: undefined }
      planner.solid().setFov(usualFov)
      planner.solid().setFrame(undefined)
      if (viewBefore !== undefined) planner.switchView(viewBefore)
      viewBefore = undefined
    },

    setStudioFrame: shape => planner.solid().setFrame(shape ?? undefined),
    onChangeFOV(degrees) {
      // The app sets the lens back whenever its joysticks show, also while a path is corrected.
      if (!planner.session.camera.followsPath) planner.solid().setFov(degrees)
    },
    onJoysticksDragMove(eye, sight) {
      // One more call comes after both joysticks were let go; it must not stop a camera that is on its way.
      if (!eye && !sight) return
      const now = performance.now()
      const since = now - moved
      const seconds = since > longestRest ? 0.016 : since / 1000
      moved = now
      const { eyeSpeed, sightSpeed } = planner.session.camera
      const along = (stick: Joystick | null, speed: number) =>
        stick
          ? {
              up: Math.cos(stick.angle) * stick.force * speed * seconds,
              left: Math.sin(stick.angle) * stick.force * speed * seconds,
            }
          : { up: 0, left: 0 }
      const way = along(eye, eyeSpeed)
      const turn = along(sight, sightSpeed)
      planner.solid().walk({ forward: way.up, right: -way.left, turn: -turn.left, tilt: turn.up })
    },
    getJoysticksSensibility: () => ({
      joystickEyeSensibility: planner.session.camera.eyeSpeed,
      joystickSightSensibility: planner.session.camera.sightSpeed,
    }),
    setJoysticksSensibility(eyeSpeed, sightSpeed) {
      planner.session = { ...planner.session, camera: { ...planner.session.camera, eyeSpeed, sightSpeed } }
    },
    goToViewpoint: (eye, sight, ms) => void planner.solid().goTo({ eye, sight }, ms),

    getSunAndLightsInfos() {
      const { azimuth, polarAngle, mood } = planner.level.light
      const all = lamps()
      return {
        azimuth: azimuthFor(azimuth),
        polarAngle,
        selectedMoodId: mood,
        hasLights: all.length > 0,
        lightsOn: all.some(l => l.lightOn),
      }
    },
    changeCameraMood(mood) {
      const polarAngle = moods[mood]
      setLevel({ ...switched(planner.level, mood === 'night'), light: { ...planner.level.light, polarAngle, mood } })
      return polarAngle
    },
    changeSunPosition(azimuth, polarAngle) {
      if (azimuth !== null) setLight({ azimuth: azimuthFor(azimuth) })
      // A mood stands for an hour of the day, so another height of the sun ends it.
      if (polarAngle !== null) setLight({ polarAngle, mood: undefined })
    },
    setNightMode: (isNight, polarAngle) =>
      setLight(isNight ? { polarAngle: moods.night, mood: 'night' } : { polarAngle, mood: undefined }),

    getLightsState() {
      const all = lamps()
      const on = all.filter(l => l.lightOn).length
      return { on, off: all.length - on }
    },
    switchLights: on => setLevel(switched(planner.level, on)),

    getPlan2dSettings: settings,
    enablePlan2dFeature(field, value) {
      const now = settings()
      if (!(field in now)) throw new Error(`No setting ${field}`)
      setLevel({ ...planner.level, plan2d: { ...now, [field]: value } })
      return settings()
    },
  }

  /** Measurements are switched room by room, so every room has its entry. */
  function settings(): Plan2dSettings {
    const { plan2d, rooms } = planner.level
    return {
      ...plan2d,
      showMeasures: rooms.map(({ id, name }) => ({
        uuid: id,
        name,
        value: plan2d.showMeasures.find(m => m.uuid === id)?.value ?? false,
      })),
    }
  }
}
