import { getEnv, type Instance, typecheck, types } from 'mobx-state-tree'

import { displayDateFromNow, localDate } from '@/i18n/dates'
import { currentRVLLanguage } from '@/i18n/language'
import { getLevelNameFromNumber } from '@/i18n/levels'
import { type TextKey, translate } from '@/i18n/translate'
import type { Product } from '@/models/catalog/Product'
import type { ApiClient } from '@/services/api/ApiClient'
import type * as Wire from '@/services/api/types'
import { settings } from '@/services/settings'

import { IsoDate } from '../IsoDate'
import { withStatus } from '../mixins'
import type { ProjectMedia } from './ProjectMedia'
import type { RoomIntent } from './intents'
import { ProjectCollaboratorModel, ProjectOwnerModel, type ProjectCollaborator } from './people'
import type { Exterior, Level, Metadata, Room } from './plan'
import { projectActions } from './projectActions'
import { projectContents } from './projectContents'
import { applyCorrectedIntentSnapshot } from './projectRecord'

/** In characters. Names that come from elsewhere, and those of copies, may be longer. */
export const LONGEST_PROJECT_NAME = 50

export enum ProjectType {
  None,
  Renovation,
  NewConstruction,
  DreamedProject,
  Other,
}
export enum HousingType {
  None,
  Apartment,
  House,
  Other,
}

/** What a project needs of the app around it. */
export interface ProjectEnvironment {
  api: ApiClient
  /** Called when the user has left the project: it is no longer shared with them. */
  leaveShared?: (projectID: number) => void
}

const text = types.maybeNull(types.string)
const number = types.maybeNull(types.number)

const ProjectRecord = types
  .model('ProjectV2', {
    projectID: types.identifierNumber,
    projectUUID: types.string,
    projectName: types.string,
    nkProjURL: types.string,
    description: text,
    metadata: types.frozen<Metadata | null>(null),
    /** Address of the chosen cover. */
    image: text,
    dateCreation: IsoDate,
    dateUpdate: IsoDate,
    userID: types.string,
    legalEntityID: types.number,
    projectTypeID: number,
    projectBuildingTypeID: number,
    free: types.boolean,
    private: types.boolean,
    is_locked: types.boolean,
    owner: ProjectOwnerModel,
    /** Its name in web addresses. */
    nameCanonical: text,
    intents: types.frozen<readonly RoomIntent[] | null>(null),
    nbLike: number,
    nbViews: number,
    nbMedia: number,
    /** Whether proposals wait for the owner's review. */
    editPending: types.maybeNull(types.boolean),
    conversationID: number,
    collaborators: types.array(ProjectCollaboratorModel),
  })
  .extend(withStatus())
  // Fetched separately from the record, and kept when a newer record is applied.
  .volatile(() => ({
    /** Products by id, the user's own among them; null until they were fetched. */
    furnituresMap: null as ReadonlyMap<string, Product> | null,
    materialsMap: null as ReadonlyMap<string, Product> | null,
    medias: [] as readonly ProjectMedia[],
    areMediasLoaded: false,
    /** Newer products can be fetched while the screens show the present ones. */
    needSilentRefreshFurniture: false,
    needSilentRefreshMedias: false,
    /** A cover that was chosen and isn't saved yet. */
    activeCoverURL: null as string | null,
    /** The server was asked to delete the project. */
    isDeleting: false,
  }))
  .actions(() => ({
    /** Applies changes after a request has come back, when the action that sent it has ended. */
    change: (apply: () => void) => apply(),
  }))
  .views(self => ({
    get api(): ApiClient {
      return getEnv<ProjectEnvironment>(self).api
    },
    get id(): number {
      return self.projectID
    },
    get name(): string {
      return self.projectName
    },
    get UUID(): string {
      return self.projectUUID
    },
    get projectSlug(): string {
      return `${self.owner.slug}/${self.nameCanonical}`
    },
    get isHouse(): boolean {
      return self.projectBuildingTypeID === HousingType.House
    },
    get buildingType(): string {
      return translate(`taxonomy.building_kind.${self.projectBuildingTypeID ?? 0}` as TextKey)
    },
    get type(): string {
      return translate(`taxonomy.project_kind.${self.projectTypeID ?? 0}` as TextKey)
    },
    get displayDateCreation(): string {
      return localDate(self.dateCreation, 'long')
    },
    get displayUpdateDate(): string {
      return localDate(self.dateUpdate, 'long')
    },
    get displayLastUpdate(): string {
      return displayDateFromNow(self.dateUpdate)
    },

    isOwner: (userId: string | null | undefined): boolean => self.userID === userId,
    isCollaborator: (userId: string | null | undefined): boolean =>
      self.collaborators.some(other => other.userId === userId && other.status === 'Approved'),
    get activeCollaborators(): ProjectCollaborator[] {
      return self.collaborators.filter(({ status }) => status === 'Approved')
    },
    get revokedCollaborators(): ProjectCollaborator[] {
      return self.collaborators.filter(({ status }) => status === 'Refused')
    },
    get removedCollaborators(): ProjectCollaborator[] {
      return self.collaborators.filter(({ status }) => status === 'Removed')
    },
    get shouldInviteToCollab(): boolean {
      return self.conversationID === null && !self.collaborators.length && self.editPending === false
    },
  }))
  // A level index is a position in `levels`, from the lowest floor up. A project without a plan has none.
  .views(self => ({
    get levels(): readonly Level[] {
      return self.metadata?.levels ?? []
    },
    get groundIndex(): number {
      return Math.max(
        0,
        this.levels.findIndex(({ signedIndex }) => signedIndex === 0),
      )
    },
    getNbRoomsFromIndex(index: number): number {
      return this.levels[index]?.nbRealRooms ?? 0
    },
    /** Rooms whose walls are open don't count. */
    get levelIndexOfFirstRoom(): number {
      return Math.max(
        0,
        this.levels.findIndex(({ nbRealRooms }) => nbRealRooms > 0),
      )
    },
    /** The rooms of a level, the largest first. */
    getRoomsFromIndex(index: number): Room[] {
      return [...(this.levels[index]?.rooms ?? [])].sort((a, b) => b.areaFloor - a.areaFloor)
    },
  }))
  .views(self => ({
    getFloorNameFromIndex(index: number): string {
      return getLevelNameFromNumber(index - self.groundIndex)
    },
    getLevelIndexFromUUID(levelId: string): number {
      return self.levels.findIndex(({ id }) => id === levelId)
    },
    getLevelFromIndex(index: number): Level | undefined {
      return self.levels[index]
    },
    signedLevelIndexFromIndex(index: number): number | undefined {
      return self.levels[index]?.signedIndex
    },
    getRealRoomsFromIndex(index: number): Room[] {
      return self.getRoomsFromIndex(index).slice(0, self.getNbRoomsFromIndex(index))
    },
    getRoom(index: number, roomId: string): Room | undefined {
      return self.levels[index]?.rooms.find(({ id }) => id === roomId)
    },
    getFirstRoom(): Room | undefined {
      return self.levels[0]?.rooms[0]
    },
    get nbLevels(): number {
      return self.metadata?.totalNbFloors ?? 0
    },
    get totalNbRooms(): number {
      return self.metadata?.totalNbRealRooms ?? 0
    },
    get totalAreaFloor(): number {
      return Math.round(self.metadata?.totalAreaFloor ?? 0)
    },
    getTotalAreaFloorFromIndex(index: number): number {
      return Math.round(self.levels[index]?.areaFloor ?? 0)
    },
    get exteriors(): Exterior[] {
      return self.levels.flatMap(({ exteriors }) => exteriors)
    },
    /** Whether there is anything to copy: a garden alone counts. */
    get hasPlaces(): boolean {
      return this.totalNbRooms + this.exteriors.length > 0
    },

    getRoomIntentsFromIndex(index: number): RoomIntent[] {
      return (self.intents ?? []).filter(({ levelUUID, SCdata }) => !SCdata && levelUUID === self.levels[index]?.id)
    },
    getRoomIntent(index: number, designIntentUUID: string): RoomIntent | undefined {
      return self.intents?.find(
        intent => intent.designIntentUUID === designIntentUUID && intent.levelUUID === self.levels[index]?.id,
      )
    },
    getRoomIntentFromUUID(uuid: string): RoomIntent | undefined {
      return self.intents?.find(({ designIntentUUID, id }) => designIntentUUID === uuid || id === uuid)
    },
    /** What collaborators propose. */
    proposals(reviewStatus?: Wire.Review): RoomIntent[] {
      return (self.intents ?? []).filter(
        ({ SCdata }) => SCdata && (!reviewStatus || SCdata.reviewStatus === reviewStatus),
      )
    },

    getShareable3DLink(levelIndex = self.groundIndex): string {
      return encodeURI(`${settings.webSiteURL}/${currentRVLLanguage()}/project/${self.projectSlug}/3d/${levelIndex}`)
    },
  }))

export const ProjectModelV2 = ProjectRecord.extend(projectContents).extend(projectActions)

/** Makes a project of a record, and refuses what isn't one: on a phone the store library itself takes any record. */
export function createProject(project: Wire.Project, environment: ProjectEnvironment): ProjectV2 {
  const snapshot = applyCorrectedIntentSnapshot(project)
  typecheck(ProjectModelV2, snapshot)
  return ProjectModelV2.create(snapshot, environment)
}

export interface ProjectRecord extends Instance<typeof ProjectRecord> {}
export interface ProjectV2 extends Instance<typeof ProjectModelV2> {}
