/**
 * Numbers and records that the app shares with the planner's page. They are sent unchanged, so they must never be
 * renumbered.
 */

export enum ViewingModes {
  View2D = 0,
  View3D = 1,
  ViewFP = 2,
  Plan2D = 3,
  None = 4,
}
/** The views that the page can show. */
export type ViewMode = Exclude<ViewingModes, ViewingModes.None>
export enum SelectionType {
  None = 0,
  Wall = 1,
  Bay = 2,
  Furniture = 3,
  Face = 4,
  OpenedVertex = 5,
  Exterior = 6,
}
export enum ActionType {
  None = 0,
  Edit = 1,
  Replace = 2,
  Product = 3,
  Catalog = 4,
  SearchFurniture = 5,
  SearchMaterial = 6,
  MaterialCatalog = 7,
}
export enum ParameterTypes {
  LENGTH = 1,
  INTEGER = 2,
  BOOLEAN = 3,
  STRING = 4,
  COLOR = 5,
  MATERIAL = 6,
  PRODUCT = 7,
}
export enum ProductTypes {
  UNDEFINED = 0,
  FURNITURE = 1,
  OPENING = 2,
  MATERIAL = 3,
  STAIR = 4,
  WALL_MODELING = 5,
}
/** The level of detail of the models that the page loads. */
export enum AssetQuality {
  Low = 1,
  Medium = 2,
  MediumEco = 3,
  High = 4,
}
/** The words with which the assistant names rooms, and their room types. */
export const PLANNER_ROOM_TYPE_IDS = {
  living: 15,
  bedroom: 4,
  kitchen: 12,
  bathroom: 3,
  toilets: 3,
  office: 18,
  dining: 7,
  entrance: 11,
  hallway: 11,
  garage: 9,
  other: 0,
}
export type RoomWord = keyof typeof PLANNER_ROOM_TYPE_IDS
export type RoomShape = 'Square' | 'L270' | 'DownRightChamferedSquare'

/** A length in the user's unit, as text: "250", "12.5", `8' 2 7/16"`. Metric ones are centimetres. */
export type Length = string
/** Millimetres. */
export interface Point3D {
  x: number
  y: number
  z: number
}
export interface Viewpoint {
  eye: Point3D
  /** The point looked at. */
  sight: Point3D
}

export type DockMode = 'pin' | 'dockLeft' | 'dockRight'
/**
 * The place of the selection's toolbar, in fractions of the planner's area. Negative values mean that there is none.
 */
export interface SelectionToolbarData {
  pointRatio?: { x: number; y: number }
  /** The side of that point on which the toolbar stands. */
  direction?: 'row' | 'row-reverse' | 'column' | 'column-reverse'
  mode?: DockMode
}
export interface Valued<Value> {
  currentValue: Value
  startValue: Value
}

/** A product of the catalog, or one of the user's, as the value of a parameter. */
export interface ProductParameterValue {
  dbId: string
  type: 'productFurniture' | 'userProductFurniture' | 'productMaterial' | 'userProductMaterial' | 'publicationMaterial'
}
/** An empty `set` means free input. */
export interface ProductParameterPossibleValues {
  /** Absent if any value in the range is possible. */
  set?: (number | string | boolean)[]
  range?: { min?: number; max?: number; tagIds?: number[] }
}
/** Texts for the possible values. A value without an entry is shown as it is. */
export type ProductDisplayValue = Record<string, string>
/** The size of the part, in whose shape a user's picture is cropped. */
export interface ParameterContext {
  width?: number
  height?: number
}
export interface FurnitureParameter {
  id: string
  type: ParameterTypes
  displayName: string
  /** LENGTH: centimetres, or text in imperial units. COLOR: 0xRRGGBB. */
  currentValue: number | string | boolean | ProductParameterValue
  possibleValues: ProductParameterPossibleValues
  displayValues?: ProductDisplayValue
  context?: ParameterContext
}

/**
 * The selected thing. Its fields are copied as the page sent them, also unknown ones, as the whole record is sent back
 * with the user's changes. The class tells the kind of thing.
 */
export interface Selected {
  uuid: string
  selectionToolbarData?: SelectionToolbarData
}
interface SelectedProduct extends Selected {
  id: string
  name: string
  brand?: { id: number; name: string }
  image?: string
  isUserProduct: boolean
  parameters?: FurnitureParameter[]
}

export class WallDefinition {}
export interface WallDefinition extends Selected {
  isRoomSeparator: boolean
  /** Set by the app if several walls are selected. */
  isArrayOfWalls?: boolean
  wallLength?: { currentValue: Length; direction: 1 | -1; vector: { _x: number; _y: number } }
  thickness: Valued<Length>
  height: Valued<Length>
  isHeightToCeiling: Valued<boolean>
  slope?: { active: boolean; height: Valued<Length>; depth: Valued<Length> }
}
export class OpeningDefinition {}
export interface OpeningDefinition extends SelectedProduct {
  closedTagType: string
  altitude: Valued<Length>
  wallSide: Valued<1 | -1>
  openingSide: Valued<1 | -1>
}
export class FurnitureDefinition {}
export interface FurnitureDefinition extends SelectedProduct {
  tags?: { type: (number | string)[] }
  hasProductVariation?: boolean
  /** For a user's product: whether it shows as a box. Absent for others. */
  isGrayBox?: boolean
  isStair?: boolean
  /** Both are set by the app when it makes the record. */
  isEditable: boolean
  isDuplicable: boolean
}
export class FaceDefinition {}
export interface FaceDefinition extends Selected {
  type: 'Floor' | 'Wall' | (string & {})
  isLevelMode: boolean
  isMaterialOrientable: boolean
  roomUUID?: string
  roomType?: number
  areaFloor?: number
}
/** The free end of a wall that is being drawn. */
export class OpenedVertexDefinition {}
export interface OpenedVertexDefinition extends Selected {}
export class ExteriorDefinition {}
export interface ExteriorDefinition extends Selected {
  isLevelMode: boolean
}

export type Selection =
  | WallDefinition
  | OpeningDefinition
  | FurnitureDefinition
  | FaceDefinition
  | OpenedVertexDefinition
  | ExteriorDefinition
export interface SelectionState {
  selection: Selection | null
  selectionType: SelectionType
  selectionToolbarData: SelectionToolbarData | null
}
export const DefaultSelection: SelectionState = {
  selection: null,
  selectionType: SelectionType.None,
  selectionToolbarData: null,
}

/** Closed tags of the catalog, as texts. */
export const DoorClosedIDs = [
  '240',
  '241',
  '242',
  '243',
  '244',
  '246',
  '249',
  '250',
  '307',
  '388',
  '389',
  '536',
  '537',
  '538',
  '540',
]
export const WindowClosedIDs = ['251', '252', '253', '254', '255', '256', '308', '309', '573']
export const isDoor = (tag: string): boolean => DoorClosedIDs.includes(tag)
export const isWindow = (tag: string): boolean => WindowClosedIDs.includes(tag)
export const isOpening = (tag: string): boolean => isDoor(tag) || isWindow(tag)

/** A level as the page lists it: 0 the ground floor, negative numbers the basements. */
export interface PlannerLevelEntry {
  index: number
  name: string
  levelNumber: number
  isCurrent: boolean
}
