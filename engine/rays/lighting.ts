import type { Lighting, Triple } from './view'
import type { LightSource } from '../furniture/types'
import { daylightOf } from '../plan/built/daylight'
import type { Level, Light } from '../plan/types'

type Hour = Omit<Lighting, 'sunAt' | 'lamps'>

/** High sun, low sun, golden hour, haze, night: what lies between the first two is mixed. */
const hours = {
  noon: {
    sun: [5.6, 5.4, 5],
    sky: [1.52, 1.54, 1.58],
    surroundings: [1.15, 1.15, 1.15],
    lampStrength: 0.9,
    exposure: 0.9,
  },
  evening: {
    sun: [4.6, 3.7, 2.7],
    sky: [1.04, 0.99, 1],
    surroundings: [0.8, 0.75, 0.66],
    lampStrength: 1.4,
    exposure: 1.15,
  },
  golden: {
    sun: [5.4, 3.5, 1.6],
    sky: [1.1, 0.86, 0.62],
    surroundings: [1, 0.74, 0.42],
    lampStrength: 1.2,
    exposure: 1.1,
  },
  haze: {
    sun: [1.2, 1.25, 1.35],
    sky: [1.6, 1.9, 2.3],
    surroundings: [0.95, 1.03, 1.15],
    lampStrength: 1,
    exposure: 0.95,
  },
  night: {
    sun: [0, 0, 0],
    sky: [0.018, 0.025, 0.05],
    surroundings: [0.085, 0.105, 0.17],
    lampStrength: 1.7,
    exposure: 1.5,
  },
} satisfies Record<string, Hour>

/** Moods that have a light of their own by day. */
const moods: Partial<Record<NonNullable<Light['mood']>, Hour>> = { golden_hour: hours.golden, nordic: hours.haze }

/** The light that the user has set, as a photograph needs it. `isOpenAir`: no walls take light away. */
export function lightingOf(light: Light, lamps: readonly LightSource[], isOpenAir: boolean): Lighting {
  const { isNight, sunAt } = daylightOf(light)
  // 0 at noon, 1 when the sun touches the horizon.
  const late = Math.min(1, Math.max(0, (light.polarAngle - 0.75) / 0.75))
  const day = mixed(hours.noon, hours.evening, late)
  const hour: Hour = isNight
    ? hours.night
    : ((light.mood && moods[light.mood]) ?? (isOpenAir ? day : { ...day, sun: cooler(day.sun), sky: cooler(day.sky) }))
  const bare: Hour = isOpenAir && !isNight ? { ...hour, sky: dimmed(hour.sky), exposure: hour.exposure - 1 } : hour
  return {
    ...bare,
    sunAt: [sunAt.x, sunAt.y, sunAt.z],
    // Where nothing but lamps shines, eyes get used to their colour, and so does a camera: by day not as much.
    lamps: lamps.map(lamp => ({ ...lamp, color: whiter(lamp.color, isNight ? 0.5 : 0.25) })),
  }
}

/** Lamps below the ceilings, for rooms that have neither windows nor lamps yet and would be black. */
export const ceilingLamps = ({ rooms, height }: Level): LightSource[] =>
  rooms.map(({ inside: [x, y] }) => ({
    x: x / 1000,
    y: height / 1000 - 0.9,
    z: y / 1000,
    watt: 40,
    radius: 0.4,
    color: 0xfff8ef,
  }))

/** A lamp's colour as it looks to eyes that are more or less used to it. */
const whiter = (color: number, share: number) =>
  [16, 8, 0].reduce((mixed, shift) => {
    const value = (color >> shift) & 255
    return mixed | (Math.round(value + (255 - value) * share) << shift)
  }, 0)
export const halfWhite = (color: number) => whiter(color, 0.5)

/**
 * Daylight in rooms. Wood and painted walls warm what they throw back, again and again: through a camera that isn't set
 * for that, white walls turn beige.
 */
const cooler = ([r, g, b]: Triple): Triple => [r * 0.92, g, b * 1.13]

const dimmed = ([r, g, b]: Triple): Triple => [r * 0.55, g * 0.55, b * 0.55]

function mixed(a: Hour, b: Hour, share: number): Hour {
  const mix = (x: number, y: number) => x + (y - x) * share
  const colors = (x: Triple, y: Triple): Triple => [mix(x[0], y[0]), mix(x[1], y[1]), mix(x[2], y[2])]
  return {
    sun: colors(a.sun, b.sun),
    sky: colors(a.sky, b.sky),
    surroundings: colors(a.surroundings, b.surroundings),
    lampStrength: mix(a.lampStrength, b.lampStrength),
    exposure: mix(a.exposure, b.exposure),
  }
}
