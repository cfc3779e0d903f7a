/*
 * Turns locally kept projects into stored ones. For each project the rooms are grouped by storey,
 * each storey's plan is built up room by room, and the project is created before the next one
 * begins. The page hears of progress after each project, then of success or of the error that
 * ended the run.
 */
import type { Page } from './runApp'
import type { EventData } from '../../app/services/planner/protocol'
import type { LocalRoom, PushProjectsStart } from '../../app/services/planner/start'
import { insertRoom } from '../plan/cut'
import { newLevel } from '../plan/level'
import { shapedRoom } from '../plan/shapes'
import type { Level, RoomCut } from '../plan/types'
import { createProject } from '../planner/createProject'
import { levelName, roomNameIn } from '../planner/texts'
import { beside } from '../tools/PlaceRoom'

/**
 * Projects that somebody made before they had an account: created now, one after the other, with the rooms of a storey
 * side by side.
 */
export async function pushProjects({ bridge, platform }: Page, { localProjects }: PushProjectsStart): Promise<void> {
  const tell = (progress: EventData<'PushIntentProgression'>) => bridge.event('PushIntentProgression', progress)
  const nameOf = roomNameIn(platform.language)
  try {
    for (const [i, { projectUUID, name, description, localRooms }] of localProjects.entries()) {
      // Storeys come in the order in which their level first appears: rooms on levels B, A, B give
      // B with two rooms, then A with one.
      const storeys = [...new Set(localRooms.map(levelOf))].map(level => localRooms.filter(r => levelOf(r) === level))
      // A project without rooms still gets one empty level.
      const levels = (storeys.length ? storeys : [[]]).map((rooms, storey) =>
        rooms.reduce<Level>(
          (plan, room) => {
            const cut = cutOf(room, nameOf)
            // `beside` needs the plan as it stands after the rooms before, so this can't be done
            // for all rooms at once.
            return insertRoom(plan, { cut, ...beside(plan, cut), angle: 0 }, nameOf)
          },
          newLevel(levelName(platform.language, storey), storey),
        ),
      )
      const kinds = { projectBuildingTypeID: 0, projectTypeID: 0 }
      await createProject(platform, { projectUUID, projectName: name, description, ...kinds, plan: { levels } })
      // With four projects this tells 0.25, 0.5, 0.75 and 1.
      tell({ progression: (i + 1) / localProjects.length })
    }
    tell({ success: true })
  } catch (error) {
    // The first failure ends the loop: projects created before it are not undone, and later ones
    // are not tried.
    tell({ errorMessage: error instanceof Error ? error.message : String(error) })
  }
}

const levelOf = ({ metaContent }: LocalRoom) => metaContent.levelUUID

function cutOf(
  { content, metaContent: { name, areaFloor, typeID } }: LocalRoom,
  nameOf: (type: number) => string,
): RoomCut {
  // A type that is missing or not a number becomes 0.
  const type = Number(typeID) || 0
  return layoutIn(content) ?? shapedRoom({ name: name || nameOf(type), type, surface: areaFloor || undefined })
}

/** Layouts of another form, as older versions wrote them, count as none: the room then has its size and name. */
function layoutIn(content: string | null): RoomCut | undefined {
  try {
    const cut = JSON.parse(content ?? 'null') as Partial<RoomCut> | null
    // Only a layout with a room, corners and walls counts. Missing openings and items become empty
    // lists, while those it has win over these defaults.
    return cut?.room && cut.corners?.length && cut.walls?.length
      ? ({ openings: [], items: [], ...cut } as RoomCut)
      : undefined
  } catch {
    return undefined
  }
}
