/*
 * Handles the app's commands for the studio: camera, joysticks, sun, lamps and the settings of the
 * 2D plan. Sun, lamps and plan settings belong to the level, so a change builds a new level and
 * puts it into the session's document through `setLevel`. Field of view and stick speeds belong to
 * the session's camera and are written there directly. The only state held here is the time of the
 * last joystick call.
 */
import type { Joystick, Mood } from '../../../app/services/planner/records'
import { withLevel } from '../model/session'
import type { Item, Level, Light, Plan2dSettings } from '../model/types'
import type { Handlers } from '../page/Bridge'
import type { Planner } from '../page/Planner'
import { isLamp } from '../page/parameters'

/** The sky of each mood. Night is an angle of its own. */
const moods: Record<Mood, Pick<Light, 'azimuth' | 'polarAngle'>> = {
  default: { azimuth: Math.PI / 4, polarAngle: Math.PI / 4 },
  golden_hour: { azimuth: Math.PI / 3, polarAngle: 1.32 },
  night: { azimuth: Math.PI / 4, polarAngle: Math.PI },
  nordic: { azimuth: Math.PI / 6, polarAngle: 0.95 },
}

export function studioCommands(planner: Planner): Handlers {
  // In milliseconds of `performance.now()`, shared by successive joystick calls to measure the
  // time between them.
  let moved = 0

  const lamps = () =>
    planner.level.items.filter(item => item.lightOn !== undefined || isLamp(planner.catalog.find(item.product)))
  /** Light belongs to the plan, but a turn of the sun is no step to take back. */
  const setLevel = (level: Level) => planner.set({ ...planner.session, doc: withLevel(planner.doc, level) })
  // Touches only lamps whose state differs, so the other items keep their identity and whatever is
  // cached for them. A lamp that was never switched has no `lightOn` and counts as off: switching
  // it off leaves it as it is.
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
    setStudioViewMode(mode, _isStudio, fov) {
      planner.switchView(mode)
      if (fov) setFov(fov)
    },
    studioStartSession: () => planner.select([]),
    studioStopSession: () => undefined,

    onChangeFOV: degrees => setFov(degrees),
    onJoysticksDragMove(eye, sight) {
      const now = performance.now()
      // One call per frame while a stick is held; after a pause the first one only starts the clock.
      const seconds = now - moved > 200 ? 0.016 : (now - moved) / 1000
      moved = now
      const { eyeSpeed, sightSpeed } = planner.session.camera
      // Angle 0 points up and a quarter turn points left. A stick at angle 0 with force 1 and
      // speed 2 gives 0.032 up and 0 left in 0.016 s. A released stick is null and gives no
      // movement.
      const along = (stick: Joystick | null, speed: number) =>
        stick
          ? {
              up: Math.cos(stick.angle) * stick.force * speed * seconds,
              left: Math.sin(stick.angle) * stick.force * speed * seconds,
            }
          : { up: 0, left: 0 }
      const way = along(eye, eyeSpeed)
      const turn = along(sight, sightSpeed)
      // `walk` counts to the right, the sticks to the left, hence the two minus signs.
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
        azimuth,
        polarAngle,
        selectedMoodId: mood,
        hasLights: all.length > 0,
        lightsOn: all.some(l => l.lightOn),
      }
    },
    changeCameraMood(mood) {
      const light = moods[mood]
      // Lamps and sky change in one step: night switches the lamps on, each other mood switches
      // them off. The light is replaced as a whole, not merged.
      setLevel({ ...switched(planner.level, mood === 'night'), light: { ...light, mood } })
      return light.polarAngle
    },
    // Null leaves an angle as it is, while 0 is a real angle, hence the tests against null. A sun
    // moved by hand no longer matches a mood, so the mood is cleared.
    changeSunPosition: (azimuth, polarAngle) =>
      setLight({ ...(azimuth !== null && { azimuth }), ...(polarAngle !== null && { polarAngle }), mood: undefined }),
    // Unlike the mood of the same name, this leaves the lamps alone.
    setNightMode: (isNight, polarAngle) => setLight({ polarAngle: isNight ? Math.PI : polarAngle, mood: undefined }),

    getLightsState() {
      const all = lamps()
      const on = all.filter(l => l.lightOn).length
      return { on, off: all.length - on }
    },
    switchLights: on => setLevel(switched(planner.level, on)),

    getPlan2dSettings: settings,
    enablePlan2dFeature(field, value) {
      // Starts from the completed settings, so what is stored has an entry for each present room;
      // unknown fields are rejected before anything changes.
      const now = settings()
      if (!(field in now)) throw new Error(`No setting ${field}`)
      setLevel({ ...planner.level, plan2d: { ...now, [field]: value } })
      return settings()
    },
    getCurrentLevelUUID: () => planner.level.id,
  }

  function setFov(fov: number) {
    planner.session = { ...planner.session, camera: { ...planner.session.camera, fov } }
    planner.solid().setFov(fov)
  }

  /** Measurements are switched room by room, so every room has its entry. */
  function settings(): Plan2dSettings {
    // Built from the level's rooms: a new room appears with `false`, and the entry of a removed
    // room drops out.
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
