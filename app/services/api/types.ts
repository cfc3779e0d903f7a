/** Records as the servers send them. Names and odd spellings are theirs. */

/** ISO 8601. Dates of projects and medias may also be milliseconds. */
export type Iso = string
export interface Price {
  currency: string | null
  price: number
}
export interface Bucket {
  key: string
  count: number
}
export type Lang = 'en-GB' | 'fr-FR' | 'es-ES' | 'de-DE' | 'pt-PT'

// ---- Products ----

/** 1 furniture, 2 opening, 3 material, 4 stair, 5 wall moulding. */
export type CategoryId = 0 | 1 | 2 | 3 | 4 | 5
export type Availability = 0 | 1 | null
export type Configurator =
  | 'desktop'
  | 'teskar'
  | 'Kestrin'
  | '3dEditor'
  | 'photoUploader'
  | 'ulmeric_temp_24'
  | 'ulmeric_temp_26'
  | 'Volumo'
  | 'Loomara'
/** 1, 5 and 6 waiting, 2 and 7 being processed, 3 processed, 4 failed. */
export type Processing = 0 | 1 | 2 | 3 | 4 | 5 | 6 | 7

export interface Product {
  productID: string
  nk3UUID: string
  categoryID: CategoryId
  isDeleted: boolean
  availability: Availability
  isGenericProduct: boolean
  familyID?: string | number | null
  classification: {
    styleTagIDs: number[]
    roomTagIDs: number[]
    colorTagIDs: number[]
    materialTagIDs: number[]
  } | null
  prices: Price[]
  /** Only on products that users have made. */
  configuration?: { configuratorID: Configurator }
  definition: {
    id: string
    typeID: number | null
    brandID?: number
    brandName?: string
    brandSlug?: string | null
    prices?: Price[]
    translations: ProductTranslation[]
  }
  presentation: {
    thumbnail?: { largeResolutionURL: string; mediumResolutionURL: string; smallResolutionURL: string }
    model3D?: { mediumQualityStatusID: Processing }
  }
  parameters?: { definition: Record<string, ProductParameter> }
}
export interface ProductTranslation {
  name: string
  commercialDescription: string | null
  productSheetUrl: string | null
  languageCode: Lang
}
/** "width", "depth" and "height" in mm; the `ids` of "color" and others are product ids. */
export interface ProductParameter {
  typeID: number
  defaultValue: number | null
  editable: 'R' | 'W' | 'RW' | ''
  ids?: string[]
}

export interface Info {
  name: string
  commercialDescription: string | null
  language: Lang
}

/** A product that a user made, from the platform. */
export interface UserProduct {
  id: string
  nk3UUID: string
  isDeleted: boolean
  availability: Availability
  colorTagIds: number[]
  materialTagIds: number[]
  classification: { categoryTagID: number; colorTagIds: number[]; materialTagIds: number[] }
  configuration: { configuratorID: Configurator }
  definition: { categoryID: 1 | 3; commercialInfos: Info[] }
  presentation_status: { thumbnail: { largeResolutionUrl: string }; model3D: { mediumQualityStatusID: Processing } }
}

/** A product that a user has made, from the web service. */
export interface WebUserProduct {
  id: string
  uuid: string
  availability: Availability
  categoryTagId: number
  configuratorId: Configurator
  mediaUrl: string
  status: Processing
  colorTagIds: number[]
  materialTagIds: number[]
  translations: Info[]
  /** `avatar` is a full address. */
  user?: { id: number; profileName: string; avatar: string | null }
}

export interface Tag {
  id: number
  name: string
  type: 'Type' | 'Color' | 'Material'
  typeProductID: number
}

/** Tag texts look like "204;Sofas". */
export interface FamilyFile {
  families: Family[]
}
export interface Family {
  familyName: string
  picto: string
  tag?: string
  categories: Category[]
}
export interface Category {
  categoryName: string
  tags?: string[]
  categories?: Category[]
}

export interface Collection {
  id: number
  name: string
  creationDate: Iso
  updateDate: Iso
  products: { id: string; additionDate: Iso }[]
  /** Absent if there are none. */
  images?: CollectionImage[]
}
export interface CollectionImage {
  id: number
  additionDate: Iso
  path: string
  projectId: number
  projectUUID: string
}

// ---- Users and projects ----

export interface WebUser {
  id: number
  displayName?: string
  username?: string
  /** Full address. */
  avatar?: string
  measureUnit?: 'm' | 'ft'
  sponsorCode?: string | null
  createdAt: Iso
  cgs?: boolean
  profileType?: ProfileType | null
}
export type ProfileType =
  | 'individual'
  | 'student'
  | 'interior_designer'
  | 'architect'
  | 'agent'
  | 'craftsman'
  | 'other'
  | 'prime_contractor'
  | 'property_developer'
  | 'interior_design_student'

/** `avatar` is a path on the user-content storage. */
export interface Person {
  name: string | null
  avatar: string | null
}
export type CollaboratorStatus = 'Pending' | 'Approved' | 'Refused' | 'Removed'
export interface Collaborator extends Person {
  userId: string
  status: CollaboratorStatus
}

export interface Project {
  projectID: number
  projectUUID: string
  projectName: string
  nkProjURL: string
  dateCreation: Iso
  dateUpdate: Iso
  userID: string
  legalEntityID: number
  free: boolean
  private: boolean
  is_locked: boolean
  owner: Person & { slug: string }
  description?: string | null
  image?: string | null
  nameCanonical?: string | null
  projectTypeID?: 0 | 1 | 2 | 3 | 4 | null
  projectBuildingTypeID?: 0 | 1 | 2 | 3 | null
  nbLike?: number | null
  nbViews?: number | null
  nbMedia?: number | null
  editPending?: boolean | null
  conversationID?: number | null
  collaborators?: Collaborator[]
  intents?: Intent[] | null
  metadata?: Plan | null
}

/** The content of a plan. Areas are in m². */
export interface Plan {
  name?: string
  totalNbFloors: number
  totalNbRooms: number
  totalNbRealRooms: number
  totalNbFurnitures: number
  totalAreaFloor: number
  totalAreaWall: number
  totalAreaCeiling: number
  totalAreaWallOutside: number
  outsideFurnitures: Count[]
  levels: Level[]
}
export interface Count {
  id: string
  count: number
}
export interface Surfaces {
  floor: Surface[]
  wall: Surface[]
  ceiling: Surface[]
}
export interface Surface {
  id: string
  area: number
}
export interface Level {
  id: string
  name?: string | null
  signedIndex: number
  areaFloor: number
  areaWall: number
  areaCeiling: number
  areaWallOutside?: number | null
  nbRealRooms: number
  nbFurnitures: number
  rooms: Room[]
  exteriors: Record<string, Exterior>
}
export interface Exterior {
  name: string
  areaFloor: number
  nbFurnitures: number
  materials: Surfaces
  isRealExterior: boolean
}
export interface Room {
  id: string
  name: string
  typeID: string
  areaFloor: number
  areaWall?: number | null
  areaCeiling?: number | null
  nbFurnitures: number
  furnitures: Count[]
  userFurnitures: Count[]
  materials: Surfaces
}

export type Review = 'pending' | 'accepted' | 'acceptedToMergeLater' | 'refused'
export interface Xyz {
  x: number
  y: number
  z: number
}
/** A room that somebody drew; with `SCdata` a collaborator's proposal. */
export interface Intent {
  id: string
  userID: number
  projectID: number
  dateCreation: Iso
  dateUpdate: Iso
  metaContent: IntentContent
}
export interface IntentContent {
  currentUUID?: string
  designIntentUUID?: string
  name: string
  areaFloor: number
  furnitures?: Count[]
  typeID?: number
  levelUUID: string
  status: 'addRoom' | 'updateRoom'
  SCdata?: Proposal
}
export interface Proposal {
  title?: string | null
  description: string | null
  reviewStatus: Review
  thumbnail: string | null
  userID: number
  viewpoint: { eye: Xyz; sight: Xyz } | null
  reviewHistory: ReviewStep[]
}
export interface ReviewStep {
  userID: number
  statuses: Review[]
  date: Iso
  message: string | null
  changes: { description: string[] } | null
}

// ---- Pictures ----

/** 1 360°, 2 photograph, 3 snapshot, 4 2D plan, 5 thumbnail, 6 cut view, 7 video. */
export type MediaType = 1 | 2 | 3 | 4 | 5 | 6 | 7
export interface Media {
  id: number
  creationDate: Iso
  name: string | null
  typeMediaID: MediaType
  url: string
  status: 'error' | 'success' | 'processing' | 'timeout' | 'inQueue'
  metadata: MediaMeta | null
}
/**
 * The kind shows in the keys, which are tested in this order: `photosphere`, `duration`, `quality` or `offerId`,
 * `updateDate`, `levelIndex`.
 */
export interface MediaMeta {
  offerId?: '0' | '1' | '2' | '3' | '4' | '9' | '10' | '11' | '12' | '13' | '14'
  quality?: 'Low' | 'Medium' | 'High' | 'FourK' | 'EightK'
  media?: string
  buildMode?: string
  resolution?: [number, number]
  levelIndex?: number | null
  updateDate?: Iso | null
  gallery?: string
  krpanoTour?: string
  photosphere?: string
  stereo360Left?: string
  stereo360Right?: string
  /** Milliseconds. */
  duration?: number
  preview?: string
  frustumData?: { frustumCells: FrustumCell[] }
}
export interface FrustumCell {
  uuid: string
  type: string
  levelIndex: number
  roomVector?: string | null
  autoFurnishCapability?: number | null
  furnitureProducts: Seen[]
  decorationProducts: Seen[]
}
/** A product in a picture; its area in fractions of the picture. */
export interface Seen {
  dbId: string
  uuid: string
  brandID: number
  type: number[]
  color: number[]
  style: number[]
  room: number[]
  flags?: string[]
  area: {
    x: number
    y: number
    width: number
    height: number
    weight: number
    voronoiCentroid?: { x: number; y: number }
  }
}
export interface FeedImage {
  id: number
  creationDate: Iso
  src: string
  typeID?: MediaType
  views?: number
  project: { id: number; name: string }
  /** `avatar` is a full address. */
  user: { displayName: string; isPremium?: boolean; avatar?: string | null }
}
/** `hqr` is the media's id as text. */
export interface HqrResult {
  hqr: string
  projectId: number
  renderedImageUrl: string
  renderedImageId: number
  area: number
  roomVector: string
  autoFurnishCapability: number
}
