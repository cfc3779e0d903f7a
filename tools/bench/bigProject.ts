/*
 * Builds a large project and its pictures as plain data when the module loads, then times how the
 * app's models take them in. The data goes through JSON text first, so the models get freshly
 * parsed objects as they would from a server's answer.
 */
import { ProjectMedia } from '@/models/projects/ProjectMedia'
import { createProject } from '@/models/projects/ProjectModelV2'
import type { ApiClient } from '@/services/api/ApiClient'
import type { Media, Project, Surfaces } from '@/services/api/types'

/** A project as large as the largest known one: 3000 products in 40 rooms, and 200 pictures with what they show. */
const id = (kind: string, n: number) => `${kind}${String(n).padStart(28 - kind.length, '0')}`
const date = '2026-11-03T09:20:00.000Z'
/**
 * Walls get four ids of their own for each room, as room 3 has 12 to 15, while all rooms share one
 * ceiling material.
 */
const materials = (room: number): Surfaces => ({
  floor: [{ id: id('m', room), area: 20 }],
  wall: [0, 1, 2, 3].map(n => ({ id: id('m', room * 4 + n), area: 9 })),
  ceiling: [{ id: id('m', 1), area: 20 }],
})

/**
 * The totals are written by hand and must follow the lists below: 4 levels of 10 rooms with 75
 * products make 3000, and 40 rooms of 20 make a floor area of 800.
 */
const project: Project = {
  projectID: 1,
  projectUUID: id('p', 1),
  projectName: 'Hotel',
  nkProjURL: '',
  dateCreation: date,
  dateUpdate: date,
  userID: '1',
  legalEntityID: 1,
  free: false,
  private: false,
  is_locked: false,
  owner: { name: 'Ann', avatar: null, slug: 'a1' },
  nbMedia: 200,
  collaborators: [],
  intents: [],
  metadata: {
    totalNbFloors: 4,
    totalNbRooms: 40,
    totalNbRealRooms: 40,
    totalNbFurnitures: 3000,
    totalAreaFloor: 800,
    totalAreaWall: 1440,
    totalAreaCeiling: 800,
    totalAreaWallOutside: 300,
    outsideFurnitures: [],
    levels: [0, 1, 2, 3].map(level => ({
      id: id('l', level),
      signedIndex: level,
      areaFloor: 200,
      areaWall: 360,
      areaCeiling: 200,
      nbRealRooms: 10,
      nbFurnitures: 750,
      exteriors: {},
      rooms: Array.from({ length: 10 }, (_, n) => ({
        id: id('r', level * 10 + n),
        name: `Room ${n}`,
        typeID: '4',
        areaFloor: 20,
        nbFurnitures: 75,
        userFurnitures: [],
        materials: materials(level * 10 + n),
        furnitures: Array.from({ length: 75 }, (_, f) => ({ id: id('f', level * 750 + n * 75 + f), count: 1 })),
      })),
    })),
  },
}
/**
 * Uses the same ids as the rooms' products, so what a picture shows also exists in the project.
 */
const seen = (n: number) => ({
  dbId: id('f', n),
  uuid: id('u', n),
  brandID: 15,
  type: [204],
  color: [5],
  style: [4],
  room: [71],
  area: { x: 0.1, y: 0.2, width: 0.3, height: 0.2, weight: 0.1 },
})
const medias = Array.from({ length: 200 }, (_, n): Media => ({
  id: n + 1,
  creationDate: date,
  name: null,
  typeMediaID: 2,
  url: `http://localhost/data/rovelleProjects/x/images/${n}.jpg`,
  status: 'success',
  metadata: {
    offerId: '9',
    resolution: [1920, 1280],
    frustumData: {
      frustumCells: [
        {
          uuid: id('r', n),
          type: 'Room',
          levelIndex: 0,
          furnitureProducts: Array.from({ length: 12 }, (_, f) => seen(f)),
          decorationProducts: [],
        },
      ],
    },
  },
}))

/** How long opening the project takes the first time, as for the user, and how much of it is reading the text (ms). */
export function timeBigProject(): { apply: number; parse: number } {
  // The text is made before the clock starts, so writing it counts in neither figure.
  const text = JSON.stringify({ project, medias })
  const began = performance.now()
  const answer = JSON.parse(text) as { project: Project; medias: Media[] }
  const parsed = performance.now()
  const opened = createProject(answer.project, { api: {} as ApiClient })
  // Part of the measured time, like the project itself: 200 pictures with 12 products each.
  const pictures = answer.medias.map(media => new ProjectMedia(media))
  // Reads what the page draws first, which also proves that the project is complete.
  if (opened.getRealRoomsFromIndex(0).length !== 10 || opened.furnitureRefs.length !== 3000 || pictures.length !== 200)
    throw new Error('The project was not read')
  // The two spans meet at the end of parsing and don't overlap. The check above falls into apply,
  // so work that the models put off until first read is counted, too.
  return { apply: performance.now() - parsed, parse: parsed - began }
}
