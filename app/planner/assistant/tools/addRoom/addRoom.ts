import { z } from 'zod'

import { translate } from '@/i18n/translate'
import { roomNameOf } from '@/plannerHost/plannerInputs'
import { PLANNER_ROOM_TYPE_IDS, type RoomWord } from '@/services/planner/vocabulary'

import { NOT_EDITABLE } from '../ToolOutput'
import { defineTool } from '../defineTool'
import { labelsOf } from '../labelsOf'
import { runPlannerEdit } from '../runPlannerEdit'
import { AddRoomToolView } from './AddRoomToolView'
import { resolveRoomArgs, roomFootprintSchema, type ToldRoom } from './resolveRoomArgs'
import { llmRoomShapeWords, llmRoomTypeWords } from './roomWords'

const name = 'add_room'

/** The name that the planner gives to rooms of this type. */
const localizedPlannerRoomName = (type: RoomWord): string => roomNameOf(PLANNER_ROOM_TYPE_IDS[type])

/** Makes a room as the user described it; its card asks for what they left open. */
export const addRoom = defineTool({
  name,
  View: AddRoomToolView,
  labels: () => labelsOf(name),
  create: context => ({
    name,
    description: translate('plannerAssistant.tools.add_room.description'),
    parameters: z.object({
      roomType: z
        .enum(llmRoomTypeWords())
        .optional()
        .describe(translate('plannerAssistant.tools.add_room.params.roomType')),
      roomShape: z
        .enum(llmRoomShapeWords())
        .optional()
        .describe(translate('plannerAssistant.tools.add_room.params.roomShape')),
      footprint: roomFootprintSchema({
        area: translate('plannerAssistant.tools.add_room.params.footprintArea'),
        sizes: translate('plannerAssistant.tools.add_room.params.footprintSizes'),
      }).describe(translate('plannerAssistant.tools.add_room.params.footprint')),
    }),
    async handler(callId, args: ToldRoom) {
      if (!context.isEditable()) return NOT_EDITABLE
      const told = resolveRoomArgs(args, context.currentPrompt())
      const choice = await context.beginInteraction(callId, told).settled
      if (choice.cancelled) return { ok: false, reason: choice.reason }

      const { roomType = told.roomType ?? 'living', roomShape = told.roomShape, surface = told.surface } = choice
      const { width, length } = told
      context.hidePanel()
      // The steps for doors and windows start for the next room that appears: this one.
      context.armRoomCreationFlow()
      const roomName = localizedPlannerRoomName(roomType)
      const added = await runPlannerEdit(context, 'addNewRoom', {
        roomShape,
        roomType,
        roomName,
        surface,
        width,
        length,
      })
      // No room was made: the steps must not start for another one later.
      if (!added.ok) context.disarmRoomCreationFlow()
      return added
    },
  }),
})
