import { getSnapshot, type Instance, types } from 'mobx-state-tree'

import { type TextKey, translate } from '@/i18n/translate'
import { roomTypes } from '@/models/catalog/roomTypes'
import { laterCalls } from '@/services/api/laterCalls'
import type { IntentContent } from '@/services/api/types'
import { defaultStoragePath } from '@/services/storage'

import { withEnvironment } from '../mixins'

/*
 * Rooms as earlier versions kept them on the device, and as the platform keeps those that are drawn apart from a plan.
 * No screen needs them as records: the planner's page sends and opens such rooms itself, and projects from before an
 * account are read by `LegacyProject`.
 */

/** A product and how many of it a room holds. The id is no identifier, as two rooms can hold the same product. */
export const FurnitureModel = types
  .model('Furniture', { id: types.string, count: types.integer, isUserProduct: false })
  .actions(self => ({
    incrementCount() {
      self.count++
    },
  }))

/** A room of the plan itself. */
export const RoomModel = types
  .model('RoomJoined', {
    id: types.string,
    typeID: types.enumeration(
      'RoomType',
      roomTypes.map(({ roomType }) => String(roomType)),
    ),
    name: types.string,
    areaFloor: types.number,
    furnitures: types.array(FurnitureModel),
    isRealRoom: types.boolean,
    roomJoined: true,
  })
  .extend(withEnvironment)
  .views(self => ({
    get isRoomJoined(): boolean {
      return self.roomJoined
    },
    get roomType(): string {
      return translate(`taxonomy.room.${self.typeID}` as TextKey)
    },
  }))
  .actions(self => ({
    unjoinRoom() {
      self.roomJoined = false
    },
    setName(name: string) {
      self.name = name
    },
    setType(typeID: string) {
      self.typeID = typeID
    },
    setAreaFloor(area: number) {
      self.areaFloor = area
    },
  }))

/** A room that was drawn, scanned or proposed apart from the plan. */
export const RoomDesignIntentModel = RoomModel.named('RoomDesignIntent')
  .props({
    userID: types.string,
    creationDate: types.string,
    updateDate: types.string,
    designIntentUUID: types.string,
    projectUUID: types.string,
    levelUUID: types.string,
    /** Path of its plan below the storage folder, "/" first. */
    layout: '',
    currentUUID: types.maybe(types.string),
    status: 'none',
    offlineScanPath: types.maybe(types.string),
  })
  .views(self => ({
    get isRoomJoined(): boolean {
      return false
    },
    /** The path comes from a file and must not lead out of the storage folder. */
    getAbsoluteLayout: (): string =>
      self.layout && !self.layout.includes('..') ? `${defaultStoragePath}${self.layout}` : '',
  }))
  .actions(self => {
    const content = () => getSnapshot(self) as unknown as IntentContent
    return {
      async pushToServer(projectId: number | string): Promise<void> {
        await laterCalls(self.environment.api).createDesignIntent(self.designIntentUUID, projectId, content())
      },
      async updateToServer(): Promise<void> {
        await laterCalls(self.environment.api).updateDesignIntent(self.designIntentUUID, content())
      },
      setCurrentUUID(uuid: string) {
        self.currentUUID = uuid
      },
      setStatus(status: string) {
        self.status = status
      },
      setLayout(path: string) {
        self.layout = path
      },
      setOfflineScanPath(path: string) {
        self.offlineScanPath = path
      },
      setUpdateDate(date: string) {
        self.updateDate = date
      },
    }
  })

export const RoomUnionModel = types.union(
  { dispatcher: room => ('designIntentUUID' in room && room.designIntentUUID ? RoomDesignIntentModel : RoomModel) },
  RoomDesignIntentModel,
  RoomModel,
)

export const ExteriorModel = types
  .model('Exterior', {
    id: types.string,
    typeID: types.string,
    name: types.string,
    areaFloor: types.number,
    isRealExterior: true,
  })
  .extend(withEnvironment)

export interface RoomDesignIntent extends Instance<typeof RoomDesignIntentModel> {}
