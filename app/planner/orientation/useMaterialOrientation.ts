/*
 * Connects the controls for a covering with the page that draws it. On mount it asks the page for
 * the present orientation, the offsets and a list of proposals. After that the shared values hold
 * what the controls show, and commands carry changes to the page.
 */
import { useEffect, useRef } from 'react'
import { useSharedValue } from 'react-native-reanimated'

import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { MaterialPlace } from '@/services/planner/records'

import { nextPlace } from './protractor'
import { takeAnswer } from '../panels/takeAnswer'

/** Orientation and offset of the covering on the selected surface. The page shows every change at once. */
export function useMaterialOrientation() {
  const { run, runAndWait, setCtxEditMode, addMessageListener } = usePlannerServices()
  const orientation = useSharedValue(0)
  const offsetX = useSharedValue(0)
  const offsetY = useSharedValue(0)
  // A ref, because the list is read when a step is taken and nothing is rendered from it.
  const proposals = useRef<MaterialPlace[]>([])
  /** Index of the proposal that was chosen last. */
  const place = useRef<number>(undefined)

  // Kept in a ref so that one function serves every render. It sets the shared values and sends
  // nothing; step and reset send their own command.
  const show = useRef((shown: MaterialPlace) => {
    orientation.set(shown.orientation)
    offsetX.set(shown.offset.x)
    offsetY.set(shown.offset.y)
  }).current
  useEffect(() => {
    runAndWait('startMaterialOrientationFromSelection').then(
      ({ originalUV, possibleUVs }) => {
        proposals.current = possibleUVs
        takeAnswer(orientation, originalUV.orientation)
        takeAnswer(offsetX, originalUV.offset.x)
        takeAnswer(offsetY, originalUV.offset.y)
      },
      // If the page doesn't answer, the covering can still be turned by hand.
      () => {},
    )
  }, [runAndWait, orientation, offsetX, offsetY])

  // Needs a stable identity, since the listener effect below depends on it and would otherwise
  // subscribe again after every render.
  const stop = useRef(() => {
    run('stopMaterialOrientation')
    setCtxEditMode(null)
  }).current
  useEffect(
    () => addMessageListener('material_orientation', message => message === 'exit' && stop()),
    [addMessageListener, stop],
  )

  return {
    orientation,
    offsetX,
    offsetY,
    // Sends the one value that changed, with null in the other two positions. The shared value
    // isn't written here.
    turn: (to: number) => run('changeMaterialTransformation', to, null, null),
    shiftX: (to: number) => run('changeMaterialTransformation', null, to, null),
    shiftY: (to: number) => run('changeMaterialTransformation', null, null, to),
    step(way: 'forward' | 'backward') {
      const next = nextPlace(proposals.current, { place: place.current, orientation: orientation.get() }, way)
      // Before the answer has come the list is empty, so there is no proposal at the index and the
      // step does nothing.
      const proposal = proposals.current[next]
      if (!proposal) return
      place.current = next
      show(proposal)
      run('changeMaterialTransformation', proposal.orientation, proposal.offset.x, proposal.offset.y)
    },
    reset() {
      run('resetMaterial')
      show({ orientation: 0, offset: { x: 0, y: 0 } })
      // Without a place, the next step searches from orientation 0: with proposals at 0, π/2 and
      // π, forward then goes to index 1.
      place.current = undefined
    },
    stop,
  }
}
