import type { LegacyProject, LegacyRoom } from '@/models/projects/LegacyProject'
import { files } from '@/platform/files'
import type { LocalProject, LocalRoom } from '@/services/planner/start'
import { defaultStoragePath } from '@/services/storage'

/**
 * The projects of this device in the form for the planner's page, with the layouts of their rooms, the lowest level
 * first.
 */
export async function buildProjectsList(projects: readonly LegacyProject[]): Promise<LocalProject[]> {
  const list: LocalProject[] = []
  for (const project of projects) {
    const localRooms: LocalRoom[] = []
    for (const [index, { id: levelUUID }] of project.levels.entries())
      for (const room of project.getLevelRoomsFromIndex(index))
        localRooms.push({ content: await layoutOf(room), metaContent: { levelUUID, ...room } })
    const { UUID: projectUUID, name = '', description } = project
    list.push({ projectUUID, name, description, localRooms })
  }
  return list
}

/**
 * Null if the room has none, or its file is gone: the others mustn't wait for it. Throws if a layout can't be read, as it
 * would be deleted once its project is uploaded.
 */
async function layoutOf({ layout }: LegacyRoom): Promise<string | null> {
  // The path comes from a file, and must not lead out of the storage folder.
  if (!layout || layout.split('/').includes('..')) return null
  return (await files.read(`${defaultStoragePath}${layout}`)) ?? null
}
