import { useNavigation } from '@react-navigation/core'
import { useEffect, useState } from 'react'

import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'
import { keepAssetQuality, useAssetQuality } from '@/plannerHost/page/assetQuality'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { Logger } from '@/services/Logger'
import type { LevelDefinition } from '@/services/planner/records'
import { AssetQuality, ViewingModes } from '@/services/planner/vocabulary'

/** A setting with its value in the plan and the user's new one. */
interface Edited<Value> {
  before: Value
  now: Value
}
const unchanged = <Value>(value: Value): Edited<Value> => ({ before: value, now: value })

const NO_FLOOR_PLAN = -1
const HALF_SEEN = 0.5

/** The settings of the planner. A new unit applies at once; the rest is sent to the plan when the user applies it. */
export function usePlannerSettings() {
  const { run, runAndWait, setCtxEditMode } = usePlannerServices()
  const navigation = useNavigation()
  const userStore = useUserStore()
  const isMetric = useObserved(() => userStore.isMetric)
  const [level, setLevel] = useState<LevelDefinition>()
  const [height, setHeight] = useState('0')
  const [lights, setLights] = useState<Edited<{ on: number; off: number }>>()
  const [opacity, setOpacity] = useState<Edited<number>>()
  const quality = useAssetQuality() === AssetQuality.Low ? AssetQuality.Low : AssetQuality.MediumEco
  const [chosenQuality, setQuality] = useState<AssetQuality>()

  // The page gives the height in the unit that was set last, so it is asked for again after a change.
  useEffect(() => {
    runAndWait('getLevelDefinition').then(
      definition => {
        setLevel(definition)
        setHeight(definition.levelHeight.currentValue)
      },
      error => Logger.devLog('Fail to getLevelDefinition', error),
    )
  }, [runAndWait, isMetric])
  useEffect(() => {
    runAndWait('getLightsState').then(
      state => {
        if (state.on > 0 || state.off > 0) setLights(unchanged(state))
      },
      error => Logger.devLog('Fail to getLightsState', error),
    )
    runAndWait('getFloorPlanData').then(
      data => setOpacity(unchanged(data.opacity)),
      error => Logger.devLog('[PlannerEditSettings] Fail to getFloorPlanData', error),
    )
  }, [runAndWait])

  function changeUnit(unit: 'm' | 'ft') {
    run('changeUnitSystem', unit === 'm')
    void userStore.setUnitSystem(unit)
  }
  /** Switches all lamps: if they differ, all follow the first press. */
  function switchLights() {
    if (!lights) return
    const { on, off } = lights.now
    setLights({ ...lights, now: on > off ? { on: 0, off: on + off } : { on: on + off, off: 0 } })
  }

  function apply() {
    if (level) {
      const { levelHeight } = level
      const isOther = isMetric
        ? parseFloat(height) !== parseInt(levelHeight.currentValue, 10)
        : height !== levelHeight.currentValue
      if (isOther) run('changeLevelParameters', { ...level, levelHeight: { ...levelHeight, currentValue: height } })
    }
    if (chosenQuality !== undefined && chosenQuality !== quality) {
      keepAssetQuality(chosenQuality)
      run('changeAppSettings', { assetQualitySetting: chosenQuality })
    }
    // Nothing waits for the answer, as the sheet has closed by then.
    if (lights && lights.now.on !== lights.before.on)
      runAndWait('switchLights', lights.now.on > lights.now.off).catch(() => {})
    if (opacity && opacity.now !== opacity.before) run('setFloorPlanOpacity', opacity.now)
    navigation.goBack()
  }

  return {
    isMetric,
    changeUnit,
    height,
    setHeight,
    quality: chosenQuality ?? quality,
    setQuality,
    lights: lights?.now,
    switchLights,
    hasFloorPlan: opacity?.now !== NO_FLOOR_PLAN,
    /** Undefined until the page has answered. */
    opacity: opacity?.now,
    showFloorPlan: (isShown: boolean) => opacity && setOpacity({ ...opacity, now: isShown ? HALF_SEEN : 0 }),
    /** Opens the slider on the plan itself, where the change can be seen. */
    adjustOpacity() {
      navigation.goBack()
      run('switchView', ViewingModes.View2D)
      setCtxEditMode('floorPlanOpacity')
    },
    apply,
  }
}
