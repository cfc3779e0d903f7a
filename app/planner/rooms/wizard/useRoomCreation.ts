/*
 * Finishes the room wizard once a shape is chosen. The connection is checked first, and without
 * one the user gets a notice and nothing is created. Otherwise the room goes to the plan that is
 * already open, or into the entry of a new planner screen, and the creation is then reported to
 * analytics.
 */
import { StackActions, useNavigation } from '@react-navigation/core'
import { useRef, useState } from 'react'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { roomTypes } from '@/models/catalog/roomTypes'
import { usePlannerIfOpen } from '@/plannerHost/plannerContext'
import { roomNameOf } from '@/plannerHost/plannerInputs'
import { Analytics } from '@/services/analytics/Analytics'
import type { PlannerEntry } from '@/services/planner/plannerEntry'
import { checkInternetConnection } from '@/services/reachability'

import type { RoomShape } from './roomDrawing'
import type { SizedRoom } from './wizardRoutes'

export const screen_name = 'project_creation_step3_shape'

/** Creates the chosen room: in the open plan, or in a planner that opens with it. */
export function useRoomCreation({ ceilingHeight: centimetres, ...room }: SizedRoom) {
  const navigation = useNavigation()
  const notif = useNotif()
  const planner = usePlannerIfOpen()
  const [isCreating, setCreating] = useState(false)
  // A ref changes at once, while the state above is only seen after the next render, too late for
  // a quick second press.
  const isBusy = useRef(false)

  async function create(roomShape: RoomShape): Promise<void> {
    // A second press would create a second room.
    if (isBusy.current) return
    isBusy.current = true
    setCreating(true)
    // Any answer other than `true` counts as offline.
    const isOnline = (await checkInternetConnection()) === true
    isBusy.current = false
    setCreating(false)
    if (!isOnline) return notif(MessageHelper.noNetworkError())

    const { roomType, roomSurface, isMine } = room
    // From centimetres to millimetres: 250 becomes 2500.
    const ceilingHeight = centimetres * 10
    if (planner?.isInit()) {
      planner.backToPlanner()
      planner.armRoomCreationFlow()
      planner.run('addNewRoom', { roomName: roomNameOf(roomType), roomShape, roomSurface, ceilingHeight, roomType })
    } else {
      const entry: PlannerEntry = {
        ...room,
        mode: 'edit',
        roomShape,
        ceilingHeight,
        startRoomCreationFlow: true,
        SCMode: isMine === undefined ? false : !isMine,
      }
      // The parent navigator swaps its current route for the planner, so going back does not lead
      // into the finished wizard.
      navigation.getParent()?.dispatch(StackActions.replace('plannerContext', entry))
    }
    Analytics()?.track('room_creation', {
      screen_name,
      type: roomTypes.find(known => known.roomType === roomType)?.defaultName.toLowerCase(),
      shape: roomShape.toLowerCase(),
      size: sizeOf(roomSurface),
    })
  }
  return { isCreating, create }
}

/**
 * Upper bounds belong to the smaller size: 10 is S, 10.5 is M, 50 is L.
 */
const sizeOf = (surface: number) => (surface <= 10 ? 'S' : surface <= 30 ? 'M' : surface <= 50 ? 'L' : 'XL')
