import { createContext, use, useEffect, useRef, useState } from 'react'
import { useSharedValue } from 'react-native-reanimated'

import { usePlannerServices } from '@/plannerHost/plannerContext'
import { Logger } from '@/services/Logger'
import type { Mood } from '@/services/planner/records'

import { takeAnswer } from '../../panels/takeAnswer'

/** The angle from the zenith that stands for night, in radians. */
const NIGHT = Math.PI
const HORIZON = Math.PI / 2

/** The light of the plan: its mood, sun and lamps. */
export function useLighting() {
  const { run, runAndWait } = usePlannerServices()
  const [mood, setMood] = useState<Mood>()
  const [isNight, setNight] = useState(false)
  const [hasLights, setHasLights] = useState(true)
  const [lightsOn, setLightsOn] = useState(false)
  // Shared values, as the dials move with the finger.
  const azimuth = useSharedValue(0)
  const polarAngle = useSharedValue(0)
  /** The last choice that the page has accepted; it returns when the next one fails. */
  const taken = useRef<{ mood?: Mood; angle: number }>({ angle: 0 })
  const choices = useRef(0)

  const show = (shown: { mood?: Mood; angle: number }) => {
    setMood(shown.mood)
    polarAngle.set(shown.angle)
    setNight(shown.angle === NIGHT)
  }
  useEffect(() => {
    runAndWait('getSunAndLightsInfos').then(
      light => {
        // A choice that the user made before the page answered stays.
        if (!choices.current) {
          taken.current = { mood: light.selectedMoodId, angle: light.polarAngle }
          show(taken.current)
        }
        takeAnswer(azimuth, light.azimuth)
        setHasLights(light.hasLights)
        setLightsOn(light.lightsOn)
      },
      error => Logger.captureException('useLighting.getSunAndLightsInfos', error),
    )
    // eslint-disable-next-line react-hooks/exhaustive-deps -- asked once, when the panel opens
  }, [])

  /** Sends a choice, and answers whether the page has accepted it. */
  async function choose(chosen: Mood | undefined, sent: Promise<number>): Promise<boolean> {
    const choice = ++choices.current
    setMood(chosen)
    try {
      taken.current = { mood: chosen, angle: await sent }
      return true
    } catch (error) {
      Logger.captureException('useLighting.choose', error)
      return false
    } finally {
      // If there is a later choice, its own answer decides what shows.
      if (choice === choices.current) show(taken.current)
    }
  }

  return {
    mood,
    isNight,
    hasLights,
    lightsOn,
    azimuth,
    polarAngle,
    async changeMood(chosen: Mood) {
      if (chosen === mood) return
      const isTaken = await choose(chosen, runAndWait('changeCameraMood', chosen))
      // The page switches the lamps with the mood.
      if (isTaken && hasLights) setLightsOn(chosen === 'night')
    },
    changeAzimuth: (angle: number) => run('changeSunPosition', angle, null),
    changeSunInclinaison(angle: number) {
      choices.current++
      taken.current = { angle }
      setMood(undefined)
      run('changeSunPosition', null, angle)
    },
    /** Switches between night and day; `angle` is the sun's height by day. */
    async toggleDayNight(angle: number) {
      const toNight = angle > HORIZON
      if (toNight === isNight) return
      setNight(toNight)
      await choose(
        toNight ? 'night' : undefined,
        runAndWait('setNightMode', toNight, angle).then(() => angle),
      )
    },
    async toggleLights() {
      setLightsOn(!lightsOn)
      try {
        await runAndWait('switchLights', !lightsOn)
      } catch (error) {
        Logger.captureException('useLighting.switchLights', error)
        setLightsOn(lightsOn)
      }
    },
  }
}

type Lighting = ReturnType<typeof useLighting>
export const LightingContext = createContext<(Lighting & { close: () => void }) | undefined>(undefined)

/** What the screens of the panel share. */
export function usePanelLighting() {
  const lighting = use(LightingContext)
  if (!lighting) throw new Error('This screen belongs into the panel of moods')
  return lighting
}
