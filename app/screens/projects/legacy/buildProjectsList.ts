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
    list.push({ name: project.name ?? '', description: project.description, localRooms })
  }
  return list
}

/** Throws if a layout can't be read, as it would be deleted once its project is uploaded. */
async function layoutOf({ layout }: LegacyRoom): Promise<string | null> {
  if (!layout) return null
  // The path comes from a file, and must not lead out of the storage folder.
  const content = layout.split('/').includes('..') ? undefined : await files.read(`${defaultStoragePath}${layout}`)
  if (content === undefined) throw new Error(`The layout of a room can't be read: ${layout}`)
  return content
}
