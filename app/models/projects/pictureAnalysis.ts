import { type Instance, types } from 'mobx-state-tree'

/* Where products appear in a picture of a room. All places are fractions of the picture's width and height. */

const VoronoiCentroidModel = types.model('VoronoiCentroid', { x: types.number, y: types.number })

const FrustumAreaModel = types
  .model('FrustumArea', {
    x: types.number,
    y: types.number,
    width: types.number,
    height: types.number,
    /** The heavier, the more the product shows. */
    weight: types.number,
    voronoiCentroid: types.maybe(VoronoiCentroidModel),
  })
  .views(self => ({
    /** Where the product's pin stands. */
    get pin(): { x: number; y: number } {
      const { x, y } = self.voronoiCentroid ?? self
      return { x, y }
    },
  }))

export const FrustumProductModel = types.model('FrustumProduct', {
  area: FrustumAreaModel,
  /** Of the catalog. */
  dbId: types.string,
  uuid: types.string,
  brandID: types.maybeNull(types.integer),
  /** Tags of its type. */
  type: types.array(types.integer),
})

const FrustumProductInfosModel = types.model('FrustumProductInfos', { products: types.array(FrustumProductModel) })

/** A part of the picture; of a room, with the room's UUID. */
export const FrustumCellModel = types.model('FrustumCell', {
  furnitureInfos: types.maybeNull(FrustumProductInfosModel),
  decorationInfos: types.maybeNull(FrustumProductInfosModel),
  uuid: types.string,
  autoFurnishCapability: types.maybeNull(types.number),
  roomVector: types.maybeNull(types.string),
})

export interface FrustumProduct extends Instance<typeof FrustumProductModel> {}
export interface FrustumCell extends Instance<typeof FrustumCellModel> {}
