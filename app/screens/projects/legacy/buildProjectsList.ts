import type { LegacyProject, LegacyRoom } from '@/models/projects/LegacyProject'
import { files } from '@/platform/files'
import type { LocalProject, LocalRoom } from '@/services/planner/start'
import { defaultStoragePath } from '@/services/storage'

/** Projects of this device as the planner's build takes them, with the layouts of their rooms, lowest level first. */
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

/** A layout that can't be read would be deleted once its project is uploaded: rather nothing is. */
async function layoutOf({ layout }: LegacyRoom): Promise<string | null> {
  if (!layout) return null
  // Files name it: it must not lead out of the storage folder.
  const content = layout.split('/').includes('..') ? undefined : await files.read(`${defaultStoragePath}${layout}`)
  if (content === undefined) throw new Error(`The layout of a room can't be read: ${layout}`)
  return content
}
