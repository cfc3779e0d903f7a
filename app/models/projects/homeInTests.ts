/*
 * Builds the records of a small home for tests, from the inside out: rooms go into levels, levels
 * into a plan, and a plan or intents into a project through the `more` argument. `projectOf` runs
 * such a record through `createProject`, with an API object that has no methods of its own.
 */
import type { ApiClient } from '@/services/api/ApiClient'
import type { Intent, Project } from '@/services/api/types'

import { createProject } from './ProjectModelV2'

/** For tests: a small home, as the services describe it. */

export const date = '2026-03-01T10:00:00.000Z'
const person = { name: 'Ann Lee', avatar: null }
/**
 * `more` is spread last, so it can replace any field. The counts don't follow: other `furnitures`
 * leave `nbFurnitures` at 2 unless it is given too.
 */
export const roomOf = (id: string, areaFloor: number, more: object = {}) => ({
  id,
  name: id,
  typeID: '4',
  areaFloor,
  furnitures: [
    { id: 'sofa', count: 1 },
    { id: '', count: 1 },
  ],
  userFurnitures: [{ id: 'own', count: 1 }],
  nbFurnitures: 2,
  materials: { floor: [{ id: 'oak', area: 1 }], wall: [], ceiling: [] },
  ...more,
})
/**
 * `nbRealRooms` is independent of `rooms`, so a level without rooms still counts 2. `exteriors` is
 * keyed by id, which `readPlan` turns into a list.
 */
export const levelOf = (signedIndex: number, rooms: ReturnType<typeof roomOf>[] = [], nbRealRooms = 2) => ({
  id: `level ${signedIndex}`,
  signedIndex,
  areaFloor: 10,
  areaWall: 1,
  areaCeiling: 1,
  nbRealRooms,
  nbFurnitures: 1,
  rooms,
  exteriors: {
    patio: {
      name: 'Patio',
      areaFloor: 4,
      nbFurnitures: 0,
      materials: { floor: [{ id: 'stone', area: 4 }], wall: [], ceiling: [] },
      isRealExterior: true,
    },
  },
})
export const planOf = (...levels: ReturnType<typeof levelOf>[]) => {
  // Two default levels give 2 + 2 = 4, and no levels give 0.
  const totalNbRealRooms = levels.reduce((sum, { nbRealRooms }) => sum + nbRealRooms, 0)
  const outsideFurnitures = [{ id: 'bench', count: 1 }]
  return { levels, totalNbFurnitures: 1, totalNbRealRooms, outsideFurnitures } as unknown as Project['metadata']
}

/** A room that somebody drew apart from the plan; with `SCdata` it is a collaborator's proposal. */
export const intentOf = (id: string, metaContent: object, more: Partial<Intent> = {}) =>
  ({
    id,
    userID: 2,
    projectID: 7,
    dateCreation: date,
    dateUpdate: date,
    metaContent: { name: id, areaFloor: 9, levelUUID: 'level 0', status: 'addRoom', ...metaContent },
    ...more,
  }) as Intent

const wire: Project = {
  projectID: 7,
  projectUUID: 'u7',
  projectName: 'Flat',
  nkProjURL: '',
  dateCreation: date,
  dateUpdate: date,
  userID: '1',
  legalEntityID: 1,
  free: false,
  private: false,
  is_locked: false,
  owner: { ...person, slug: 'a1' },
  collaborators: [{ userId: '2', name: 'Bo', avatar: 'b.jpg', status: 'Approved' }],
  nbMedia: 0,
}
/**
 * The copy is shallow: records share `owner` and `collaborators` unless `more` replaces them, so a
 * test must not change these in place.
 */
export const recordOf = (more: Partial<Project> = {}): Project => ({ ...wire, ...more })
export const projectOf = (more?: Partial<Project>) => createProject(recordOf(more), { api: {} as ApiClient })
